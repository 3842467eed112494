/*
 * Fills the places in order and hides the rest; entries beyond the last cell are not shown.
 */
#include "game/display/PageHeroRebirth/CHeroMaterialBundle.h"

const Announce<CHeroMaterialBundle> announced;

void CHeroMaterialBundle::Build(const HeroData::HeroList& entries)
{
    for (std::size_t i = 0; i < cells().size(); ++i) {
        cells()[i]->BuildForMaterialList(i < entries.size() ? entries[i] : nullptr);
        cells()[i]->visible = i < entries.size();
    }
}

void CHeroMaterialBundle::ShowSelected(CSlotHero& card)
{
    // Stored before the base class handles the tap, so the new place can already be read by then.
    slot_ = int(std::find(cells().begin(), cells().end(), &card) - cells().begin());
    CellBundle::ShowSelected(card);
}
