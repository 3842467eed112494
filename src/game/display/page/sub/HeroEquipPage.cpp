#include "game/display/page/sub/HeroEquipPage.h"

#include "game/data/EquipData.h"
#include "game/display/GameView.h"
#include "game/logic/HeroLogic.h"

const Announce<HeroEquipPage> announced{{.key = "hero_equip", .level = 3}};

void HeroEquipPage::onCreated()
{
    instUIStats.Create();
    instEquipDst.SetSprite(*this, TypeTooltip::UNEQUIP, {.target = [this] { return heroId(); }});
    instEquipSrc.SetSprite(*this, TypeTooltip::EQUIP, {.target = [this] { return heroId(); }});
    const auto choose = [this] {
        instEquipSrc.CleanPage();
        BuildList();
    };
    tabs.onChosen(choose, {"select_equip_tab"});
    onTap(part("btn_equip_auto"), "wear", [this] {
        if (hero_) HeroLogic::autoEquip(heroId());
    });
    onTap(part("btn_equip_clean"), "btn_click2", "clear_equip", [this] {
        if (hero_) HeroLogic::unequipAll(heroId());
    });
}

void HeroEquipPage::onActivated(std::shared_ptr<Hero> hero)
{
    hero_ = std::move(hero);
    instEquipSrc.CleanPage();
    onChanged();
}

void HeroEquipPage::onChanged()
{
    instSlotHeroCur.Clean();
    instSlotHeroCur.BuildOnHero(hero_);
    instUIStats.Clean();
    instUIStats.BuildOn(hero_ ? hero_->model() : nullptr);
    instEquipDst.BuildEquipOnHero(hero_);
    BuildList();
}

void HeroEquipPage::BuildList()
{
    EquipData::EquipList offered = hero_ ? EquipData::getUnequipedList() : EquipData::EquipList();
    std::erase_if(offered, [this](const auto& piece) {
        const auto model = piece->model();
        return !model || model->getSlot() != tabs.chosen() + 1 || !model->chkUse(*hero_);
    });
    instEquipSrc.Build(offered);
    part<DisplayObject>("instNothing").visible = hero_ && offered.empty();
}

int HeroEquipPage::heroId() const
{
    return hero_ ? hero_->hero_id : 0;
}
