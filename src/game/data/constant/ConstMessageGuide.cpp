#include "game/data/constant/ConstMessage.h"

#include "lib/L.h"

using enum GuideStep::Type;

// Each list names its screens from the last to the first on the player's way; 2000, 2000 lies outside the screen, where
// the arrow waits.
// clang-format off
const std::map<std::string, std::vector<GuideStep>> ConstMessage::DATA = {
    {"recruit", {
        {"SimplePopup", Fixed, {2000}, {2000}, {5}, {"SELECT"}},
        {"PubPage", Fixed, {1037}, {266}, {5}, {"SELECT_FRIEND"}},
        {"FramePage", Fixed, {785}, {482}, {5}, {"SELECT_PUB"}},
    }},
    {"hire", {
        {"SimplePopup", Fixed, {2000}, {2000}, {5}, {"SELECT"}},
        {"PubPage", Fixed, {415}, {476}, {5}, {"CONTRACT_HERO"}},
        {"FramePage", Fixed, {785}, {482}, {5}, {"SELECT_PUB"}},
    }},
    {"towera", {
        {"PubPage", Fixed, {1171}, {60}, {3}, {"BACK_TOWN"}},
        {"SimplePopup", Fixed, {2000}, {2000}, {5}, {"SELECT"}},
        {"TrainPage", Fixed, {1171}, {60}, {3}, {"BACK_TOWN"}},
        {"SelectTowerTypePopup", Fixed, {600}, {600}, {8}, {"SELECT_TOWER"}},
        {"FramePage", TowerState, {493, 255, 380}, {311, 700, 650}, {5, 8, 8}, {"PLACE_HERO", "SELECT_HERO", "SELECT_HERO"}},
    }},
    {"equippiece", {
        {"AttackWinPopup", Fixed, {298}, {460}, {5}, {"SELECT_MAIN"}},
        {"AttackLosePopup", Fixed, {298}, {460}, {5}, {"SELECT_MAIN"}},
        {"SimplePopup", Fixed, {2000}, {2000}, {5}, {"SELECT"}},
        {"InventoryPage", EquipPieces, {1055, 76, 208}, {176, 201, 550, 580, 600, 620}, {2, 1, 8}, {"SELECT_EQUIP_TAB", "SELECT_EQUIP_PIECE", "EXCHANGE_EQUIP_PIECE"}},
        {"FramePage", Fixed, {565}, {487}, {5}, {"SELECT_INVEN_MENU"}},
    }},
    {"autoequip", {
        {"SimplePopup", Fixed, {2000}, {2000}, {5}, {"SELECT"}},
        {"HeroEquipPage", Fixed, {580}, {565}, {8}, {"SELECT_AUTO_EQUIP"}},
        {"HeroPage", Fixed, {1013}, {261}, {6}, {"SELECT_EQUIP"}},
        {"InventoryPage", Fixed, {1171}, {60}, {3}, {"BACK_TOWN"}},
        {"FramePage", Fixed, {10}, {487}, {4}, {"SELECT_HERO_MENU"}},
    }},
    {"defence", {
        {"SimplePopup", Fixed, {2000}, {2000}, {5}, {"SELECT"}},
        {"EnhancePopup", Fixed, {1002}, {132}, {3}, {"CLOSE_EQUIP_UPGRADE"}},
        {"EquipPage", Fixed, {1157}, {51}, {3}, {"BACK_TOWN"}},
        {"AdvanceTowerPopup", InventoryOrPopup, {1002, 855}, {100, 120}, {3, 3}, {"BACK_TOWN", "CLOSE_TOWER_UPGRADE"}},
        {"TrainPage", Fixed, {1164}, {63}, {3}, {"BACK_TOWN"}},
        {"HeroEquipPage", Fixed, {1153}, {94}, {3}, {"CLOSE_EQUIP_TAB"}},
        {"HeroPage", Fixed, {1164}, {66}, {3}, {"BACK_TOWN"}},
        {"AttackPage", Fixed, {207}, {446}, {4}, {"START_DEFENSE"}},
        {"DefencePage", NoArrow, {1058}, {454}, {6}, {"START_DEFENSE"}},
        {"FramePage", Fixed, {940}, {487}, {5}, {"SELECT_DEFENSE_BTN"}},
    }},
    {"train", {
        {"SimplePopup", Fixed, {2000}, {2000}, {5}, {"SELECT"}},
        {"AttackWinPopup", Fixed, {298}, {460}, {5}, {"SELECT_MAIN"}},
        {"AttackLosePopup", Fixed, {298}, {460}, {5}, {"SELECT_MAIN"}},
        {"HireSuccessPopup", Fixed, {583}, {456}, {5}, {"SELECT"}},
        {"ComposeSuccessPopup", Fixed, {583}, {456}, {5}, {"SELECT"}},
        {"PubPage", Fixed, {1171}, {60}, {3}, {"BACK_TOWN"}},
        {"TrainPage", Fixed, {795}, {305}, {5}, {"SELECT_INST_TRAIN"}},
        {"FramePage", Fixed, {115}, {487}, {4}, {"SELECT_TRAIN_MENU"}},
    }},
    {"towerupgrade", {
        {"AttackWinPopup", Fixed, {298}, {460}, {5}, {"SELECT_MAIN"}},
        {"AttackLosePopup", Fixed, {298}, {460}, {5}, {"SELECT_MAIN"}},
        {"SimplePopup", Fixed, {2000}, {2000}, {5}, {"SELECT"}},
        {"AdvanceTowerPopup", InventoryOrPopup, {488, 730}, {360, 635}, {5, 8}, {"SELECT_TOWER_IMG", "SELECT_LEVEL_BTN"}},
        {"TrainPage", Fixed, {722}, {496}, {5}, {"SELECT_TOWER_UPGRADE_MENU"}},
        {"FramePage", Fixed, {115}, {487}, {4}, {"SELECT_TRAIN_MENU"}},
    }},
    {"equipupgrade", {
        {"AttackWinPopup", Fixed, {298}, {460}, {5}, {"SELECT_MAIN"}},
        {"AttackLosePopup", Fixed, {298}, {460}, {5}, {"SELECT_MAIN"}},
        {"SimplePopup", Fixed, {2000}, {2000}, {5}, {"SELECT"}},
        {"EnhancePopup", InventoryOrPopup, {310, 861}, {440, 197}, {2, 5}, {"USE_SUB_UPGRADE", "SELECT_UPGRADE_BTN"}},
        {"AdvanceTowerPopup", InventoryOrPopup, {1002, 855}, {100, 120}, {3, 3}, {"BACK_TOWN", "CLOSE_TOWER_UPGRADE"}},
        {"TrainPage", Fixed, {1164}, {63}, {3}, {"BACK_TOWN"}},
        {"EquipPage", EquipPage, {113, 80, 315}, {186, 325, 670, 670, 670, 670}, {2, 1, 8}, {"SELECT_WEAPON_TAB", "SELECT_WOOD", "SELECT_UPGRADE_BTN"}},
        {"FramePage", Fixed, {220}, {470}, {5}, {"SELECT_UPGRADE_MENU"}},
    }},
    {"heropiece", {
        {"SimplePopup", Fixed, {2000}, {2000}, {5}, {"SELECT"}},
        {"AttackWinPopup", Fixed, {298}, {460}, {5}, {"BACK_TOWN"}},
        {"AttackLosePopup", Fixed, {298}, {460}, {5}, {"BACK_TOWN"}},
        {"InventoryPage", InventoryOrPopup, {819, 76, 208}, {171, 201, 672, 672}, {2, 1, 8}, {"SELECT_HERO_PIECE_TAB", "SELECT_ECHO", "SELECT_EXCHANGE_BTN"}},
        {"FramePage", Fixed, {565}, {487}, {5}, {"SELECT_INVEN_MENU"}},
    }},
    {"towerb", {
        {"SimplePopup", Fixed, {2000}, {2000}, {5}, {"SELECT"}},
        {"InventoryPage", Fixed, {1171}, {60}, {3}, {"BACK_TOWN"}},
        {"SelectTowerTypePopup", Fixed, {600}, {600}, {8}, {"SELECT_TOWER"}},
        {"FramePage", TowerState, {722, 255, 380}, {172, 700, 650}, {5, 8, 8}, {"PLACE_HERO", "SELECT_HERO", "SELECT_HERO"}},
    }},
    {"complete", {
        {"SimplePopup", Fixed, {2000}, {2000}, {5}, {"SELECT"}},
        {"QuestPage", Fixed, {1012}, {128}, {5}, {"QUIT_TUTORIAL"}},
        {"FramePage", Fixed, {0}, {193}, {1}, {"SELECT_MISSION_MENU"}},
    }},
    {"tuto_end_stage", {
        {"ALL", Fixed, {2000}, {2000}, {5}, {"SELECT"}},
        {"FramePage", Fixed, {940}, {487}, {5}, {"END_STAGE"}},
    }},
};
// clang-format on

std::string GuideStep::message(std::size_t variant) const
{
    const std::string& message = messages.at(variant);
    return L::g((message == "END_STAGE" ? "UI_TUTORIAL_LOGIC_TEXT_MSG_" : "UI_CONST_MESSAGE_TEXT_TUTORIAL_MSG_") +
                message);
}
