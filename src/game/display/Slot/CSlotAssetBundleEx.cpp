/*
 * Keeps its own list of things and lets the pager call `fill` for each cell with the index of the
 * entry to show.
 */
#include "game/display/Slot/CSlotAssetBundleEx.h"

const Announce<CSlotAssetBundleEx> announced;

CSlotAssetBundleEx::CSlotAssetBundleEx(const ArtNode& art)
    : CellBundle(art), pages_(*this, [this](std::size_t cell, std::size_t entry) { fill(*cells()[cell], entry); })
{
    pages_.swiped = [this](bool has_turned) { swiped(has_turned); };
}

void CSlotAssetBundleEx::show()
{
    pages_.Build(std::size_t(std::max(int(things_.size()), places_.value_or(0))));
    updateSelection();
}

void CSlotAssetBundleEx::fill(CSlotAsset& cell, std::size_t entry)
{
    cell.BuildOnObject(entry < things_.size() ? things_[entry] : nullptr, count);
    // With 10 places and 5 things, entry 10 is locked; with 12 things it isn't, because it holds
    // one.
    cell.ShowLock(places_ && int(entry) >= *places_ && entry >= things_.size());
    highlight(cell);
}
