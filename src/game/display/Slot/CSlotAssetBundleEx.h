#pragma once

#include "game/display/Slot/CSlotAsset.h"
#include "game/display/Slot/CellBundle.h"
#include "game/display/Slot/SlidingPages.h"
#include "game/display/Tooltip/CTooltipAsset.h"

/// A list of items, equipment or rewards, one page at a time. A page has twelve cells, unless the layout file (`.xml`)
/// sets another number (see SlidingPages.h):
///
///     <clip class="game.display.Slot.CSlotAssetBundleEx" name="instInvenAsset"> ... </clip>
class CSlotAssetBundleEx : public CellBundle<CSlotAsset, CTooltipAsset, &CSlotAsset::thing> {
public:
    explicit CSlotAssetBundleEx(const ArtNode& art);

    CSlotAsset::Count count = CSlotAsset::Count::Owned;

    /// Shows the things. `places` is the number of unlocked cells: the empty cells after them show a lock.
    template <class Kind>
    void Build(const std::vector<std::shared_ptr<Kind>>& things, std::optional<int> places = {})
    {
        things_.assign(things.begin(), things.end());
        places_ = places;
        show();
    }
    void CleanPage() { pages_.CleanPage(); } ///< returns to the first page; call it before showing another list

    std::size_t GetTotalAssetCount() const { return things_.size(); }

protected:
    virtual void swiped(bool /*has_turned*/) { closeTooltip(); }
    void setShortestSwipe(double length) { pages_.shortest_swipe = length; } ///< shorter swipes don't turn the page

private:
    void fill(CSlotAsset& cell, std::size_t entry);
    void show();

    std::vector<CSlotAsset::Thing> things_;
    std::optional<int> places_;
    SlidingPages pages_;
};
