#pragma once

#include "game/data/bean/Hero.h"
#include "game/display/Hero/CUIStats.h"
#include "game/display/PageHero/CPlayerEquip.h"
#include "game/display/Simple/Tabs.h"
#include "game/display/Slot/CSlotAssetBundleEx.h"
#include "game/display/Slot/CSlotHeroCur.h"
#include "game/display/page/Page.h"

/// Where a hero is dressed: what he wears, and in a tab for each of his six places what else he may wear.
class HeroEquipPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated(std::shared_ptr<Hero> hero);
    void onChanged() override;

private:
    void BuildList();
    int heroId() const; ///< 0: nobody

    CSlotHeroCur& instSlotHeroCur = part("instSlotHeroCur");
    CUIStats& instUIStats = part("instUIStats");
    CPlayerEquip& instEquipDst = part("instEquipDst");
    CSlotAssetBundleEx& instEquipSrc = part("instEquipSrc");
    Tabs& tabs = part("tabs");

    std::shared_ptr<Hero> hero_;
};
