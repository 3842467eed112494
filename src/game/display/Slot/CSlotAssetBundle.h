#pragma once

#include "game/display/Slot/CSlotAsset.h"
#include "game/display/Slot/CellBundle.h"
#include "game/display/Tooltip/CTooltipAsset.h"

class CReward;

/// A short row of cells for the first things of a reward; those left over aren't seen. The art lays out the cells:
///
///     <clip class="game.display.Slot.CSlotAssetBundle" name="rewards">
///       <use name="instSlot_" symbol="game.display.Slot.CSlotAsset" count="3" step="110 0"/>
///     </clip>
class CSlotAssetBundle : public CellBundle<CSlotAsset, CTooltipAsset, &CSlotAsset::thing> {
public:
    using CellBundle::CellBundle;

    CSlotAsset::Count count = CSlotAsset::Count::Owned;

    void Build(const CReward* reward); ///< what has no cell isn't shown
    void Clean();
    void standAround(double middle); ///< with what it shows now
};
