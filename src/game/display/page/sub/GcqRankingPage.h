#pragma once

#include "game/data/RankingData.h"
#include "game/display/Simple/Tabs.h"
#include "game/display/Slot/CSlotRankBundle.h"
#include "game/display/page/Page.h"

/// The rankings of the guilds in the conquest: by points, and by victories.
class GcqRankingPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;

private:
    void BuildActivated(int tab, const RankingData::List& rows);

    Tabs& tabs = part("tabs");
    CSlotRankBundle& instSlotBundle = part("instSlotBundle");
    CSlotRank& instMySlot = part("instMySlot");
    int tab_ = 0; ///< the tab of the ranking that is shown
    Registration rankings_;
};
