#pragma once

#include "game/display/Slot/CSlotAsset.h"
#include "game/display/Slot/CellBundle.h"
#include "game/display/Tooltip/CTooltipAsset.h"

/// The runes of the squad, in their slots.
class CRuneEntryBundle : public CellBundle<CSlotAsset, CTooltipAsset, &CSlotAsset::thing> {
public:
    using CellBundle::CellBundle;

    void Build(); ///< from the player's equipment

    int slotOf(const CSlotAsset::Thing& rune) const; ///< counted from 1
};
