#include "game/logic/HeroLogic.h"

#include "game/Door.h"
#include "game/data/AttackData.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/display/GameView.h"
#include "game/display/popup/main/AdvanceTowerPopup.h"
#include "game/display/popup/main/HeroRebirthSuccessPopup.h"
#include "game/logic/Action.h"
#include "lib/L.h"

namespace {

void store(const Answer& answer)
{
    GameData::update(answer);
}

} // namespace

void HeroLogic::requestHeroData()
{
    Question("hero/HeroData").inBackground().send(store);
}

void HeroLogic::equip(int hero_id, int equip_id)
{
    Action("hero/doEquip").with("hero_id", hero_id).with("equip_id", equip_id).send(store);
}

void HeroLogic::unequip(int hero_id, int order)
{
    Action("hero/doUnequip").with("hero_id", hero_id).with("order", order).send(store);
}

void HeroLogic::autoEquip(int hero_id)
{
    Action("hero/doAutoEquip").with("hero_id", hero_id).quest("AutoEquipCount").send([](const Answer& answer) {
        door().toast(L::g("UI_AUTO_EQUIP_TOAST_TEXT_MSG_COMPLETE_AUTO_EQUIP"));
        store(answer);
    });
}

void HeroLogic::unequipAll(int hero_id)
{
    Action("hero/doUnequipAll").with("hero_id", hero_id).send([](const Answer& answer) {
        door().toast(L::g("UI_EMPTY_EQUIP_TOAST_TEXT_MSG_COMPLETE_EMPTY_EQUIP"));
        store(answer);
    });
}

void HeroLogic::fire(int hero_id)
{
    Action("hero/doFire").with("hero_id", hero_id).send([](const Answer& answer) {
        GameData::update(answer, {.removes = {"hero"}});
    });
}

void HeroLogic::rebirth(int hero_id, const std::vector<int>& material_ids)
{
    const auto loaded = [](const Answer& answer) {
        GameData::update(answer, {.removes = {"hero_list"}}); // the materials
        if (const auto reborn = HeroData::getHero(answer.child("hero").integer("hero_id")))
            HeroRebirthSuccessPopup::load(reborn);
    };
    Action("hero/doRebirth")
        .with("hero_id", hero_id)
        .with("material_id", material_ids)
        .quest("HeroRrbirthCount")
        .send(loaded);
}

void HeroLogic::upgrade(int hero_id, int line)
{
    Action("hero/doUpgrade")
        .with("hero_id", hero_id)
        .with("sub_type", line)
        .quest("TowerUpgradeCount")
        .send([hero_id, line](const Answer& answer) {
            GameData::update(answer);
            if (!GameView::chkPopupDup("advance_tower")) return; // the player has closed it meanwhile
            GameView::unloadPopupByKey("advance_tower");
            AdvanceTowerPopup::load(HeroData::getHero(hero_id), line);
        });
}
