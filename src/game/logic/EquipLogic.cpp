#include "game/logic/EquipLogic.h"

#include "game/Config.h"
#include "game/Door.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/bean/Player.h"
#include "game/data/model/ItemModel.h"
#include "game/display/GameView.h"
#include "game/display/page/sub/BattleRunePage.h"
#include "game/display/popup/main/EnhancePopup.h"
#include "game/display/popup/main/EvolutionPopup.h"
#include "game/display/popup/main/ImbuePopup.h"
#include "game/logic/Action.h"
#include "game/logic/ItemLogic.h"
#include "lib/L.h"

namespace {

int levelOf(const Answer& equip)
{
    const auto piece = EquipData::getEquip(equip.integer("id"));
    return piece ? piece->level : 0;
}

/// The forge is as if it had rested when the answer names what ends a rest.
bool hasRested(const Answer& answer)
{
    for (const Answer& row : answer.child("item_list").children("item"))
        if (const auto model = ItemData::getModel(row.integer("item_id"));
            model && model->key == Config::COOL_INIT_ITEM_KEY)
            return true;
    return false;
}

void upgrade(Action action, int equip_id, bool is_protected, const PaidItems& charm)
{
    const auto popup = [] { return Popup::get<EnhancePopup>(); };
    action.with("equip_id", equip_id)
        .with("enable", is_protected ? "true" : "false")
        .with("cash", charm)
        .quest("TryEnhanceEquipCount")
        .whenRefused([=] { popup()->ErrorEquipEnhance(); })
        .send([=](const Answer& answer) {
            const int before = levelOf(answer.child("equip"));
            GameData::update(answer);
            popup()->showResult(equip_id, levelOf(answer.child("equip")) != before, hasRested(answer));
        });
}

void accelerate(const char* path, const PaidItems& hourglass)
{
    Action(path).with("cash", hourglass).send([](const Answer& answer) {
        GameData::update(answer);
        door().toast(L::g("UI_TOWN_LOGIC_TEXT_TOAST_REMOVE_COOL"));
    });
}

void leaveForge()
{
    GameView::unloadPopupByKey("equip_enhance");
}

void sold(const Answer& answer)
{
    GameData::update(answer, {.removes = {"equip_list"}});
}

} // namespace

void EquipLogic::requestRuneEntryData()
{
    Question("equip/EquipData").send([](const Answer& answer) {
        GameData::update(answer);
        Page::open<BattleRunePage>();
    });
}

void EquipLogic::requestEquipData()
{
    Question action("equip/EquipData");
    if (GameData::player_equip) action.inBackground();
    action.send([](const Answer& answer) { GameData::update(answer); });
}

void EquipLogic::upgradeItemCheck(int equip_id, bool is_protected)
{
    const auto act = [=](const PaidItems& charm) { upgrade(Action("equip/doUpgrade"), equip_id, is_protected, charm); };
    if (!is_protected || !GameData::tutorialIsOver()) return act({});
    ItemLogic::useOrBuy(Config::PROTECT_EQUIP_ENCHAN_ITEM_KEY, 1, act, leaveForge);
}

void EquipLogic::upgradeAuto(int equip_id, bool is_protected)
{
    upgrade(Action("equip/doUpgeadeAuto").quietly(), equip_id, is_protected, {}); // he may stop it at any time
}

void EquipLogic::upgradeAccelerate()
{
    ItemLogic::useOrBuy(
        Config::COOL_INIT_ITEM_KEY, 1,
        [](const PaidItems& hourglass) { accelerate("equip/doUpgradeAccelerate", hourglass); }, leaveForge);
}

void EquipLogic::enhance(int equip_id, int material_id)
{
    Action("equip/doEnhance")
        .with("equip_id", equip_id)
        .with("material_id", material_id)
        .send([=](const Answer& answer) {
            const auto piece = EquipData::getEquip(equip_id);
            const int before = piece ? piece->enhance_level : 0;
            GameData::update(answer);
            Popup::get<EvolutionPopup>()->showResult(piece && piece->enhance_level > before);
        });
}

void EquipLogic::imbue(int equip_id)
{
    Action("imbue/doImbue").with("equip_id", equip_id).send([](const Answer& answer) {
        GameData::update(answer);
        Popup::get<ImbuePopup>()->SuccessEquipEnhance();
    });
}

void EquipLogic::imbueAccelerate()
{
    accelerate("imbue/doAccelerate", {});
}

void EquipLogic::sell(int equip_id)
{
    Action("equip/doSell").with("equip_id", equip_id).send(sold);
}

void EquipLogic::sellMulti(const std::vector<int>& equip_ids)
{
    Action("equip/doSell").with("equip_id", equip_ids).send([](const Answer& answer) {
        sold(answer);
        door().toast(L::g("UI_ITEM_LOGIC_TOAST_TEXT_MSG_SELL_MULTI"));
    });
}
