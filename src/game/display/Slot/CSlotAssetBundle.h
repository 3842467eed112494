#pragma once

#include "game/display/Slot/CSlotAsset.h"
#include "game/display/Slot/CellBundle.h"
#include "game/display/Tooltip/CTooltipAsset.h"

class CReward;

/// A short row of cells for a reward. Things that don't fit aren't shown. The layout file (`.xml`) contains the cells:
///
///     <clip class="game.display.Slot.CSlotAssetBundle" name="rewards">
///       <use name="instSlot_" symbol="game.display.Slot.CSlotAsset" count="3" step="110 0"/>
///     </clip>
class CSlotAssetBundle : public CellBundle<CSlotAsset, CTooltipAsset, &CSlotAsset::thing> {
public:
    using CellBundle::CellBundle;

    CSlotAsset::Count count = CSlotAsset::Count::Owned;

    void Build(const CReward* reward);
    void Clean();
    void standAround(double middle); ///< moves the row, so that the visible cells are centred at `middle`
};
