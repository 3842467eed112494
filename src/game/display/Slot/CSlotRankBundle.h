#pragma once

#include "game/display/Slot/CSlotRank.h"
#include "game/display/Slot/SlidingPages.h"

/// A ranking of any length, ten rows to a page.
class CSlotRankBundle : public Clip {
public:
    explicit CSlotRankBundle(const ArtNode& art);

    void BuildOn(RankingData::Kind kind, const RankingData::List& rows);
    void CleanPage() { pages_.CleanPage(); } ///< returns to the first page; call it before showing another ranking

private:
    RankingData::Kind kind_ = RankingData::Gold;
    RankingData::List rows_;
    SlidingPages pages_;
    std::vector<CSlotRank*> slots_ = pages_.cells<CSlotRank>();
};
