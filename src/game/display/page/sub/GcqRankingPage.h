#pragma once

#include "game/data/RankingData.h"
#include "game/display/Simple/Tabs.h"
#include "game/display/Slot/CSlotRankBundle.h"
#include "game/display/page/Page.h"

/// The guilds by the points and by the wars that they have won in the conquest.
class GcqRankingPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;

private:
    void ask();
    void BuildActivated(const RankingData::List& rows);

    Tabs& tabs = part("tabs");
    CSlotRankBundle& instSlotBundle = part("instSlotBundle");
    CSlotRank& instMySlot = part("instMySlot");
    Registration rankings_;
};
