#pragma once

#include "game/data/HeroData.h"
#include "game/display/Slot/CSlotHero.h"
#include "game/display/Slot/CellBundle.h"
#include "game/display/Tooltip/CTooltipHero.h"

/// The heroes that a rebirth needs, in up to five places. Also shows heroes that the player doesn't own, see
/// `CSlotHero::BuildForMaterialList()`.
class CHeroMaterialBundle : public CellBundle<CSlotHero, CTooltipHero, &CSlotHero::GetHero> {
public:
    using CellBundle::CellBundle;

    void Build(const HeroData::HeroList& entries);

    int GetCurSelectSlotIndex() const { return slot_; } ///< returns the place tapped last, or -1

private:
    void ShowSelected(CSlotHero& card) override;

    int slot_ = -1;
};
