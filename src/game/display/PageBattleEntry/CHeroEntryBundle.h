#pragma once

#include "game/data/HeroData.h"
#include "game/display/Slot/CSlotHero.h"
#include "game/display/Slot/CellBundle.h"
#include "game/display/Tooltip/CTooltipHero.h"

/// The heroes of the squad in their eight places: four in front, four behind them.
class CHeroEntryBundle : public CellBundle<CSlotHero, CTooltipHero, &CSlotHero::GetHero> {
public:
    using CellBundle::CellBundle;

    void Build(); ///< shows the player's squad

    int placeOf(const std::shared_ptr<Hero>& hero) const; ///< returns the number of the hero's place; the first is 1
};
