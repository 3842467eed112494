#pragma once

#include "game/display/Slot/CSlotAsset.h"
#include "game/display/Slot/CellBundle.h"
#include "game/display/Slot/SlidingPages.h"
#include "game/display/Tooltip/CTooltipAsset.h"

/// A list of things of any length, a page at a time. As it is, a page has twelve; other lists lay out their own, as
/// SlidingPages.h tells:
///
///     <clip class="game.display.Slot.CSlotAssetBundleEx" name="instInvenAsset"> ... </clip>
class CSlotAssetBundleEx : public CellBundle<CSlotAsset, CTooltipAsset, &CSlotAsset::thing> {
public:
    explicit CSlotAssetBundleEx(const ArtNode& art);

    CSlotAsset::Count count = CSlotAsset::Count::Owned;

    /// Empty places past so many are locked. Things that have none are shown all the same.
    template <class Kind>
    void Build(const std::vector<std::shared_ptr<Kind>>& things, std::optional<int> places = {})
    {
        things_.assign(things.begin(), things.end());
        places_ = places;
        show();
    }
    void CleanPage() { pages_.CleanPage(); } ///< before another list is built

    std::size_t GetTotalAssetCount() const { return things_.size(); }

private:
    void fill(CSlotAsset& cell, std::size_t entry);
    void show();

    std::vector<CSlotAsset::Thing> things_;
    std::optional<int> places_;
    SlidingPages pages_;
};
