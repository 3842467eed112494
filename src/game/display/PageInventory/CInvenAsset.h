#pragma once

#include "game/display/Slot/CSlotAssetBundleEx.h"

/// The list of the storage. A tap tells about a thing and offers what can be done with it; or it adds a piece of
/// equipment to those that are sold together.
class CInvenAsset : public CSlotAssetBundleEx {
public:
    using CSlotAssetBundleEx::CSlotAssetBundleEx;

    std::function<void()> selection_changed;

    void SetIsSelectMulti(bool is_on);
    const std::vector<int>& GetSelectedArray() const { return selection_; } ///< the ids of the pieces, each once
    void UnSelected() override;

protected:
    void ShowSelected(CSlotAsset& cell) override;
    void closeTooltip() override;

private:
    bool selects_multi_ = false;
    std::vector<int> selection_;
};
