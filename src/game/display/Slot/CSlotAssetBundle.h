#pragma once

#include "game/display/Slot/CSlotAsset.h"
#include "game/display/Tooltip/CTooltipAsset.h"

class CReward;
class View;

/// A short row of cells for the first things of a reward, with one tooltip. The art lays out the cells, instSlot_0 and
/// so on:
///
///     <clip class="game.display.Slot.CSlotAssetBundle" name="rewards">
///       <use name="instSlot_" symbol="game.display.Slot.CSlotAsset" count="3" step="110 0"/>
///     </clip>
class CSlotAssetBundle : public Clip {
public:
    explicit CSlotAssetBundle(const ArtNode& art);

    /// The screen that the row stands on: it carries the tooltip, and a tap elsewhere on it unselects.
    void SetSprite(View& screen, TypeTooltip offers = TypeTooltip::NONE, CTooltipAsset::Screen actions = {});

    CSlotAsset::Count count = CSlotAsset::Count::Owned;

    void Build(const CReward* reward); ///< what has no cell isn't shown
    void Clean();
    void UnSelected();

    const std::vector<CSlotAsset*>& cells() const { return cells_; }

private:
    std::vector<CSlotAsset*> cells_;
    std::shared_ptr<CTooltipAsset> tooltip_;
    Listening taps_;
};
