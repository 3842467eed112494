/*
 * Shows one hero's equipment above the unworn pieces that this hero could wear in the chosen slot.
 * `onActivated()` must receive a hero that isn't null, because `onChanged()` and the buttons use
 * `hero_` without a check.
 */
#include "game/display/page/sub/HeroEquipPage.h"

#include "game/data/EquipData.h"
#include "game/display/GameView.h"
#include "game/logic/HeroLogic.h"

const Announce<HeroEquipPage> announced{{.key = "hero_equip", .level = 3}};

void HeroEquipPage::onCreated()
{
    // The target is a function because this runs once, before any hero is set. It reads `hero_`
    // when it is called, and so follows later changes of hero.
    instEquipDst.SetSprite(*this, TypeTooltip::UNEQUIP, {.target = [this] { return hero_->hero_id; }});
    instEquipSrc.SetSprite(*this, TypeTooltip::EQUIP, {.target = [this] { return hero_->hero_id; }});
    const auto choose = [this] {
        instEquipSrc.CleanPage();
        BuildList();
    };
    tabs.onChosen(choose, {"select_equip_tab"});
    onTap(part("btn_equip_auto"), "wear", [this] { HeroLogic::autoEquip(hero_->hero_id); });
    onTap(part("btn_equip_clean"), "btn_click2", "clear_equip", [this] { HeroLogic::unequipAll(hero_->hero_id); });
}

void HeroEquipPage::onActivated(std::shared_ptr<Hero> hero)
{
    hero_ = std::move(hero);
    // The list returns to its first page for another hero or tab, but not in `onChanged()`, so
    // that the player keeps their place after a change.
    instEquipSrc.CleanPage();
    onChanged();
}

void HeroEquipPage::onChanged()
{
    instSlotHeroCur.BuildOnHero(hero_);
    instUIStats.BuildOn(hero_->model());
    instEquipDst.BuildEquipOnHero(hero_);
    BuildList();
}

void HeroEquipPage::BuildList()
{
    EquipData::EquipList offered = EquipData::getUnequipedList();
    std::erase_if(offered, [this](const auto& piece) {
        const auto model = piece->model();
        // Tabs count from 0 and slots from 1: tab 0 offers the pieces for slot 1, tab 5 those for
        // slot 6. Pieces without a model are left out.
        return !model || model->getSlot() != tabs.chosen() + 1 || !model->chkUse(*hero_);
    });
    instEquipSrc.Build(offered);
    part<DisplayObject>("instNothing").visible = offered.empty();
}
