/*
 * Pages through a ranking, giving each slot its row, or null past the end, which hides the slot.
 */
#include "game/display/Slot/CSlotRankBundle.h"

const Announce<CSlotRankBundle> announced;

CSlotRankBundle::CSlotRankBundle(const ArtNode& art)
    : Clip(art), pages_(*this, [this](std::size_t slot, std::size_t row) {
          slots_[slot]->BuildOn(kind_, row < rows_.size() ? rows_[row] : nullptr);
      })
{
}

void CSlotRankBundle::BuildOn(RankingData::Kind kind, const RankingData::List& rows)
{
    // Stored before the pages are built, because the filler reads both members.
    kind_ = kind;
    rows_ = rows;
    pages_.Build(rows_.size());
}
