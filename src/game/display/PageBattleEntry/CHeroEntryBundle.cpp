/*
 * Puts the heroes of `GameData::player_pvp` into the cells in the order of the squad's ids, then
 * updates the selection once all cells are filled.
 */
#include "game/display/PageBattleEntry/CHeroEntryBundle.h"

#include "game/data/GameData.h"
#include "game/data/bean/Pvp.h"

const Announce<CHeroEntryBundle> announced;

void CHeroEntryBundle::Build()
{
    const auto squad = GameData::player_pvp.squad();
    for (std::size_t i = 0; i < squad.size(); ++i) {
        cells()[i]->BuildOn(HeroData::getHero(squad[i]));
        highlight(*cells()[i]);
    }
    updateSelection();
}

int CHeroEntryBundle::placeOf(const std::shared_ptr<Hero>& hero) const
{
    // If no cell holds the hero, the result is one more than the number of cells.
    const auto found = std::ranges::find(cells(), hero, &CSlotHero::GetHero);
    return int(found - cells().begin()) + 1;
}
