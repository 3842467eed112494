#pragma once

#include "game/display/Slot/CSlotAssetBundleEx.h"

/// The list of things in the player's storage. A tap on a thing opens its tooltip with buttons. While the player
/// selects several pieces of equipment to sell, a tap adds a piece to the selection.
class CInvenAsset : public CSlotAssetBundleEx {
public:
    using CSlotAssetBundleEx::CSlotAssetBundleEx;

    std::function<void()> selection_changed;

    void SetIsSelectMulti(bool is_on);
    const std::vector<int>& GetSelectedArray() const { return selection_; } ///< ids of the equipment selected for sale
    void UnSelected() override;

protected:
    void ShowSelected(CSlotAsset& cell) override;
    void closeTooltip() override;
    void swiped(bool has_turned) override;

private:
    bool selects_multi_ = false;
    std::vector<int> selection_;
};
