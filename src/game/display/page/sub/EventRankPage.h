#pragma once

#include <optional>

#include "game/data/RankingData.h"
#include "game/display/Simple/Tabs.h"
#include "game/display/Slot/CSlotRankBundle.h"
#include "game/display/page/Page.h"

struct EventDefense;

/// The player's points, rank and reward in the defence event, and the event's ranking.
class EventRankPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;
    void onDeactivated() override;

private:
    enum Tab { Reward, Ranking };

    void choose(Tab tab);
    void buildReward();
    void buildRanking();
    void showRemain(const EventDefense& event);

    Tabs& tabs = part("tabs");
    DisplayObject& insRewardSlot = part("insRewardSlot");
    DisplayObject& instRanking = part("instRanking");
    CSlotRankBundle& instSlotBundle = part("instRanking.instSlotBundle");
    CSlotRank& instMySlot = part("instRanking.instMySlot");

    std::optional<RankingData::List> mRankArray; ///< no value until the ranking is loaded
    Registration rankings_;
    Registration ticks_; ///< the event's countdown
};
