#pragma once

#include "game/display/Slot/CSlotAsset.h"
#include "game/display/Slot/CellBundle.h"
#include "game/display/Tooltip/CTooltipAsset.h"

/// The runes of the squad, in their slots.
class CRuneEntryBundle : public CellBundle<CSlotAsset, CTooltipAsset, &CSlotAsset::thing> {
public:
    using CellBundle::CellBundle;

    void Build(); ///< shows the runes that the player has equipped

    int slotOf(const CSlotAsset::Thing& rune) const; ///< returns the number of the rune's slot; the first is 1
};
