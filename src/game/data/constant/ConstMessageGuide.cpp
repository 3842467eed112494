/*
 * Holds the tutorial's hints as plain data and turns a hint into its text. A quest's key leads to
 * its steps, one for each screen; "hire", for example, points at `btn_pub` on `FramePage` and then
 * at `btn_hire` on `PubPage`. Many quests also cover screens where the player may still be, such
 * as `HeroEquipPage` in "defence", where the last hint of "autoequip" points. The map sorts the
 * quests by key, so their order here means nothing, while the vectors keep the order of steps and
 * hints. Hints store only the end of a text key, which `text` completes.
 */
#include "game/data/constant/ConstMessage.h"

#include "lib/L.h"

using enum GuideStep::Towards;

// clang-format off
const std::map<std::string, std::vector<GuideStep>> ConstMessage::DATA = {
    {"recruit", {
        {"FramePage", {{"btn_pub", Down, "SELECT_PUB"}}},
        {"PubPage", {{"btn_mid", Right, "SELECT_FRIEND"}}},
    }},
    {"hire", {
        {"FramePage", {{"btn_pub", Down, "SELECT_PUB"}}},
        {"PubPage", {{"btn_hire", Left, "CONTRACT_HERO"}}},
    }},
    {"towera", {
        {"FramePage", {{"place_3", Down, "PLACE_HERO"}, {"instSlot_0", Down, "SELECT_HERO"}, {"btn_place", Left, "SELECT_HERO"}}},
        {"SelectTowerTypePopup", {{"btn_select_type_A", Up, "SELECT_TOWER"}}},
    }},
    {"equippiece", {
        {"AttackWinPopup", {{"btn_go_main", Right, "SELECT_MAIN"}}},
        {"AttackLosePopup", {{"btn_go_main", Right, "SELECT_MAIN"}}},
        {"FramePage", {{"btn_inventory", Down, "SELECT_INVEN_MENU"}}},
        {"InventoryPage", {{"btn_tab_4", Up, "SELECT_EQUIP_TAB"}, {"instSlot_0", Left, "SELECT_EQUIP_PIECE"}, {"btn_trade", Up, "EXCHANGE_EQUIP_PIECE"}}},
    }},
    {"autoequip", {
        {"FramePage", {{"btn_hero", Down, "SELECT_HERO_MENU"}}},
        {"HeroPage", {{"btn_equip", Right, "SELECT_EQUIP"}}},
        {"HeroEquipPage", {{"btn_equip_auto", Up, "SELECT_AUTO_EQUIP"}}},
    }},
    {"defence", {
        {"HeroEquipPage", {{"btn_close", UpRight, "CLOSE_EQUIP_TAB"}}},
        {"AdvanceTowerPopup", {{"btn_close", UpRight, "BACK_TOWN"}, {"instDxDetailTower.btn_close", UpRight, "CLOSE_TOWER_UPGRADE"}}},
        {"EnhancePopup", {{"btn_close", UpRight, "CLOSE_EQUIP_UPGRADE"}}},
        {"AttackWinPopup", {{"btn_go_main", Right, "SELECT_MAIN"}}},
        {"AttackLosePopup", {{"btn_go_main", Right, "SELECT_MAIN"}}},
        {"FramePage", {{"btn_attack", Down, "SELECT_DEFENSE_BTN"}}},
        {"AttackPage", {{"btn_start", Left, "START_DEFENSE"}}},
    }},
    {"train", {
        {"AttackWinPopup", {{"btn_go_main", Right, "SELECT_MAIN"}}},
        {"AttackLosePopup", {{"btn_go_main", Right, "SELECT_MAIN"}}},
        {"FramePage", {{"btn_train", Down, "SELECT_TRAIN_MENU"}}},
        {"TrainPage", {{"btn_train_immediate_1", Down, "SELECT_INST_TRAIN"}}},
    }},
    {"towerupgrade", {
        {"AttackWinPopup", {{"btn_go_main", Right, "SELECT_MAIN"}}},
        {"AttackLosePopup", {{"btn_go_main", Right, "SELECT_MAIN"}}},
        {"FramePage", {{"btn_train", Down, "SELECT_TRAIN_MENU"}}},
        {"TrainPage", {{"btn_advance", Down, "SELECT_TOWER_UPGRADE_MENU"}}},
        {"AdvanceTowerPopup", {{"instTypeA_1", Left, "SELECT_TOWER_IMG"}, {"btn_decide", Up, "SELECT_LEVEL_BTN"}}},
    }},
    {"equipupgrade", {
        {"AttackWinPopup", {{"btn_go_main", Right, "SELECT_MAIN"}}},
        {"AttackLosePopup", {{"btn_go_main", Right, "SELECT_MAIN"}}},
        {"AdvanceTowerPopup", {{"btn_close", UpRight, "BACK_TOWN"}, {"instDxDetailTower.btn_close", UpRight, "CLOSE_TOWER_UPGRADE"}}},
        {"FramePage", {{"btn_equip", Down, "SELECT_UPGRADE_MENU"}}},
        {"EquipPage", {{"btn_tab_0", Up, "SELECT_WEAPON_TAB"}, {"instSlot_0", Left, "SELECT_WOOD"}, {"btn_equip_select_enhance", Up, "SELECT_UPGRADE_BTN"}}},
        {"EnhancePopup", {{"instCheckBox", Down, "USE_SUB_UPGRADE"}, {"btn_enforce_0", Right, "SELECT_UPGRADE_BTN"}}},
    }},
    {"heropiece", {
        {"AttackWinPopup", {{"btn_go_main", Right, "BACK_TOWN"}}},
        {"AttackLosePopup", {{"btn_go_main", Right, "BACK_TOWN"}}},
        {"EnhancePopup", {{"btn_close", UpRight, "CLOSE_EQUIP_UPGRADE"}}},
        {"FramePage", {{"btn_inventory", Down, "SELECT_INVEN_MENU"}}},
        {"InventoryPage", {{"btn_tab_3", Up, "SELECT_HERO_PIECE_TAB"}, {"instSlot_0", Left, "SELECT_ECHO"}, {"btn_trade", Up, "SELECT_EXCHANGE_BTN"}}},
    }},
    {"towerb", {
        {"FramePage", {{"place_4", Down, "PLACE_HERO"}, {"instSlot_0", Down, "SELECT_HERO"}, {"btn_place", Left, "SELECT_HERO"}}},
        {"SelectTowerTypePopup", {{"btn_select_type_A", Up, "SELECT_TOWER"}}},
    }},
    {"complete", {
        {"AttackWinPopup", {{"btn_go_main", Right, "BACK_TOWN"}}},
        {"AttackLosePopup", {{"btn_go_main", Right, "BACK_TOWN"}}},
        {"FramePage", {{"btn_mission", Left, "SELECT_MISSION_MENU"}}},
        {"QuestPage", {{"btn_acquire", Down, "QUIT_TUTORIAL"}}},
    }},
    {"tuto_end_stage", {
        {"FramePage", {{"btn_attack", Down, "END_STAGE"}}},
    }},
};
// clang-format on

const GuideStep ConstMessage::WAY_BACK{"", {{"btn_close", UpRight, "BACK_TOWN"}}};

// The text is looked up on each call, not when the tables are built, so the tables themselves
// contain no translated text. Several hints may share a message: "BACK_TOWN" serves `WAY_BACK` as
// well as buttons in several quests. Changing the text for such a message changes it in all those
// places. A hint with a new message needs a text under the full key that is built here.
std::string GuideStep::Hint::text() const
{
    // "SELECT_PUB" becomes "UI_CONST_MESSAGE_TEXT_TUTORIAL_MSG_SELECT_PUB", but "END_STAGE", the
    // hint of "tuto_end_stage", has its text under the other prefix and becomes
    // "UI_TUTORIAL_LOGIC_TEXT_MSG_END_STAGE". The parentheses around the choice are needed because
    // `+` binds more tightly than `?:`. Without them the message would be appended to the second
    // prefix only, and "END_STAGE" would be looked up by its bare prefix.
    return L::g((message == "END_STAGE" ? "UI_TUTORIAL_LOGIC_TEXT_MSG_" : "UI_CONST_MESSAGE_TEXT_TUTORIAL_MSG_") +
                message);
}
