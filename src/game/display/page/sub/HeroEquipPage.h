#pragma once

#include "game/data/bean/Hero.h"
#include "game/display/Hero/CUIStats.h"
#include "game/display/PageHero/CPlayerEquip.h"
#include "game/display/Simple/Tabs.h"
#include "game/display/Slot/CSlotAssetBundleEx.h"
#include "game/display/Slot/CSlotHeroCur.h"
#include "game/display/page/Page.h"

/// The screen for a hero's equipment. Shows the equipment that the hero wears, and other equipment that would fit, with
/// a tab for each of the six slots.
class HeroEquipPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated(std::shared_ptr<Hero> hero);
    void onChanged() override;

private:
    void BuildList();

    CSlotHeroCur& instSlotHeroCur = part("instSlotHeroCur");
    CUIStats& instUIStats = part("instUIStats");
    CPlayerEquip& instEquipDst = part("instEquipDst");
    CSlotAssetBundleEx& instEquipSrc = part("instEquipSrc");
    Tabs& tabs = part("tabs");

    std::shared_ptr<Hero> hero_;
};
