#include "game/display/PageInventory/CInvenAsset.h"

#include "game/data/bean/Equip.h"

const Announce<CInvenAsset> announced;

void CInvenAsset::SetIsSelectMulti(bool is_on)
{
    constexpr double finger = 60;

    selects_multi_ = is_on;
    // A finger often slips a little when it taps. That mustn't turn the page, because the selection would be lost.
    setShortestSwipe(is_on ? finger : 0);
    UnSelected();
}

void CInvenAsset::UnSelected()
{
    CSlotAssetBundleEx::UnSelected();
    selection_.clear();
    selection_changed();
}

void CInvenAsset::ShowSelected(CSlotAsset& cell)
{
    if (selects_multi_) {
        const int id = std::dynamic_pointer_cast<Equip>(cell.thing())->id;
        if (std::find(selection_.begin(), selection_.end(), id) == selection_.end()) selection_.push_back(id);
        return selection_changed();
    }
    CSlotAssetBundleEx::ShowSelected(cell);
}

/// Closes the tooltip, or clears the selection of equipment to sell. Called when another page or another list is shown.
void CInvenAsset::closeTooltip()
{
    if (selects_multi_)
        UnSelected();
    else
        CSlotAssetBundleEx::closeTooltip();
}

/// Keeps the equipment that is selected for sale if the swipe hasn't turned the page.
void CInvenAsset::swiped(bool has_turned)
{
    if (has_turned || !selects_multi_) closeTooltip();
}
