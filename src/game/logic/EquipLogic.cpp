#include "game/logic/EquipLogic.h"

#include "game/Config.h"
#include "game/Ui.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/model/ItemModel.h"
#include "game/logic/Action.h"
#include "game/logic/ItemLogic.h"
#include "game/logic/PlayerLogic.h"
#include "lib/L.h"

namespace {

int levelOf(int equip_id)
{
    const auto piece = EquipData::getEquip(equip_id);
    return piece ? piece->level : 0;
}

int evolutionOf(int equip_id)
{
    const auto piece = EquipData::getEquip(equip_id);
    return piece ? piece->enhance_level : 0;
}

/// Returns a function for `Action::onlyIfSame()`.
auto levelsOf(const std::vector<int>& equip_ids)
{
    return [equip_ids] {
        std::vector<std::pair<int, int>> levels;
        for (const int id : equip_ids) levels.emplace_back(levelOf(id), evolutionOf(id));
        return levels;
    };
}

/// Reloads the heroes if one of them wears the piece. The piece has changed, and with it the hero's power.
void refreshWearer(int equip_id)
{
    const auto piece = EquipData::getEquip(equip_id);
    if (piece && piece->hero_id > 0) PlayerLogic::reqTimerReset();
}

/// Returns whether the server has ended the forge's cooldown. To do so, the server uses up one of the player's
/// hourglasses, and the answer contains the new number of hourglasses.
bool endsCooldown(const Answer& answer)
{
    for (const Element& row : answer.child("item_list").children("item"))
        if (const auto model = ItemData::getModel(row.integer("item_id"));
            model && model->key == Config::COOL_INIT_ITEM_KEY)
            return true;
    return false;
}

void upgrade(Action action, int equip_id, bool is_protected, const PaidItems& charm, const EquipLogic::Try& follows)
{
    const auto before = action.stateBefore([=] { return levelOf(equip_id); });
    const auto finish = [=, answered = follows.answered](bool cooldown_ended) {
        const bool has_succeeded = levelOf(equip_id) != *before;
        if (has_succeeded) refreshWearer(equip_id);
        answered(has_succeeded, cooldown_ended);
    };
    action.with("equip_id", equip_id)
        .with("enable", is_protected ? "true" : "false")
        .with("cash", charm)
        .quest("TryEnhanceEquipCount")
        .whenRefused(follows.refused)
        .whenDoneUnheard([finish](const Belongings&) { finish(false); })
        .send([finish](const Answer& answer) { finish(endsCooldown(answer)); });
}

void accelerate(const char* path, const PaidItems& hourglass)
{
    Action(path).with("cash", hourglass).send([] { ui().toast(L::g("UI_TOWN_LOGIC_TEXT_TOAST_REMOVE_COOL")); });
}

Action selling(const std::vector<int>& equip_ids)
{
    return Action("equip/doSell")
        .with("equip_id", equip_ids)
        .onlyIfSame(levelsOf(equip_ids))
        .storing({.removes = {"equip_list"}});
}

} // namespace

void EquipLogic::requestRuneEntryData(Then<> loaded)
{
    Question("equip/EquipData").send(std::move(loaded));
}

void EquipLogic::requestEquipData()
{
    Question action("equip/EquipData");
    if (GameData::player_equip) action.inBackground();
    action.send();
}

void EquipLogic::upgradeItemCheck(int equip_id, bool is_protected, Try follows)
{
    const auto act = [=](const PaidItems& charm) {
        upgrade(Action("equip/doUpgrade"), equip_id, is_protected, charm, follows);
    };
    if (!is_protected || !GameData::tutorialIsOver()) return act({});
    ItemLogic::useOrBuy(Config::PROTECT_EQUIP_ENCHAN_ITEM_KEY, 1, act, follows.left);
}

void EquipLogic::upgradeAuto(int equip_id, bool is_protected, Try follows)
{
    // Show no loading cover, so that the player can stop the automatic upgrades. If the player starts them again before
    // the answer arrives, no second request is needed: the answer to the first one continues the upgrades.
    upgrade(Action("equip/doUpgeadeAuto").withoutCover().unlessAsked(), equip_id, is_protected, {}, follows);
}

void EquipLogic::upgradeAccelerate(Then<> left)
{
    ItemLogic::useOrBuy(
        Config::COOL_INIT_ITEM_KEY, 1,
        [](const PaidItems& hourglass) { accelerate("equip/doUpgradeAccelerate", hourglass); }, std::move(left));
}

void EquipLogic::enhance(int equip_id, int material_id, Then<int> answered)
{
    Action action("equip/doEnhance");
    const auto before = action.stateBefore([=] { return evolutionOf(equip_id); });
    action.with("equip_id", equip_id).with("material_id", material_id).onlyIfSame(levelsOf({material_id})).send([=] {
        refreshWearer(equip_id);
        answered(evolutionOf(equip_id) - *before);
    });
}

void EquipLogic::imbue(int equip_id, Then<> imbued)
{
    Action("imbue/doImbue").with("equip_id", equip_id).send([=] {
        refreshWearer(equip_id);
        imbued();
    });
}

void EquipLogic::imbueAccelerate()
{
    accelerate("imbue/doAccelerate", {});
}

void EquipLogic::sell(int equip_id)
{
    selling({equip_id}).send();
}

void EquipLogic::sellMulti(const std::vector<int>& equip_ids)
{
    selling(equip_ids).send([] { ui().toast(L::g("UI_ITEM_LOGIC_TOAST_TEXT_MSG_SELL_MULTI")); });
}
