/*
 * Shows winnings from the first page on and centres them if they don't fill it.
 */
#include "game/display/Slot/CSlotWonBundle.h"

const Announce<CSlotWonBundle> announced;

CSlotWonBundle::CSlotWonBundle(const ArtNode& art) : CSlotAssetBundleEx(art)
{
    count = CSlotAsset::Count::Gained;
    // Recorded before Build moves any cell, so shifts never add up.
    for (const CSlotAsset* cell : cells()) places_.push_back(cell->x);
}

void CSlotWonBundle::Build(const std::vector<CSlotAsset::Thing>& things)
{
    CleanPage();
    CSlotAssetBundleEx::Build(things);
    const std::size_t cells_of_page = places_.size() / 2; // the layout file (`.xml`) contains two pages
    const double free_places = double(cells_of_page - std::min(cells_of_page, things.size()));
    for (std::size_t i = 0; i < places_.size(); ++i) {
        // `places_[1]` serves as the step between cells: at a step of 100, two free places shift
        // the row by 100.
        cells()[i]->x = places_[i] + free_places * places_[1] / 2;
        cells()[i]->visible = free_places == 0 || cells()[i]->GetValid();
    }
}
