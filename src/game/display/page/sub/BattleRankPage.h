#pragma once

#include "game/data/RankingData.h"
#include "game/display/Simple/Tabs.h"
#include "game/display/Slot/CSlotRankBundle.h"
#include "game/display/page/Page.h"

/// The rankings of the arena's leagues, the dungeon, the raid, the guilds and the heroes, with one tab for each. The
/// player's own row is shown below the list.
class BattleRankPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated(int opened_from); ///< `opened_from`: 1 the arena, 2 the dungeon, 3 the raid

private:
    void choose(RankingData::Kind ranking, const RankingData::List& rows);

    Tabs& tabs = part("tabs");
    TextField& text_desc_tab = part("text_desc_tab");
    Clip& instTabTitle = part("instTabTitle");
    CSlotRankBundle& instSlotBundle = part("instSlotBundle");
    CSlotRank& instMySlot = part("instMySlot");
    DisplayObject& instMyRow = part("instMyRow");
    DisplayObject& text_empty = part("text_empty");

    RankingData::Kind ranking_ = RankingData::Gold; ///< the ranking that is shown
    Registration rankings_;
};
