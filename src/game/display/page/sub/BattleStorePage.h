#pragma once

#include "game/display/PageBattleStore/CSlotStore.h"
#include "game/display/Simple/Tabs.h"
#include "game/display/Slot/SlidingPages.h"
#include "game/display/Tooltip/CellTips.h"
#include "game/display/page/Page.h"

/// The store where players spend medals from the arena, and soul stones. It has a tab for each kind of medal and one
/// for soul stones, with ten products on a page.
class BattleStorePage : public Page {
public:
    explicit BattleStorePage(const ArtNode& art);

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;

private:
    Tabs& tabs = part("tabs");
    Panel& instIconBattleMedal = part("instIconBattleMedal");
    TextField& text_medal_count = part("text_medal_count");
    DisplayObject& instOwnMedals = part("instOwnMedals");
    TextField& text_own_medals = part("instOwnMedals.text_own_medals");
    CellTips tips{*this};

    std::vector<std::shared_ptr<const MarketPvpModel>> products_; ///< products of the current tab
    SlidingPages pages_;
    std::vector<CSlotStore*> cells_ = pages_.cells<CSlotStore>();
};
