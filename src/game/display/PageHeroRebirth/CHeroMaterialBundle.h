#pragma once

#include "game/data/HeroData.h"
#include "game/display/Slot/CSlotHero.h"
#include "game/display/Slot/CellBundle.h"
#include "game/display/Tooltip/CTooltipHero.h"

/// What a rebirth takes, in up to five places: heroes, and what is still missing. CSlotHero.h tells how an entry says
/// so.
class CHeroMaterialBundle : public CellBundle<CSlotHero, CTooltipHero, &CSlotHero::GetHero> {
public:
    using CellBundle::CellBundle;

    void Build(const HeroData::HeroList& entries);

    int GetCurSelectSlotIndex() const { return slot_; } ///< the last one that was tapped; -1: none yet

private:
    void ShowSelected(CSlotHero& card) override;

    int slot_ = -1;
};
