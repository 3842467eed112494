/*
 * Fills a fixed row of cells from a reward's list, one thing to a cell, and can centre the part in
 * use.
 */
#include "game/display/Slot/CSlotAssetBundle.h"

#include "game/data/CReward.h"

const Announce<CSlotAssetBundle> announced;

void CSlotAssetBundle::Build(const CReward* reward)
{
    // Cells without a thing are skipped below, so they would otherwise keep their old contents
    // while hidden.
    Clean();
    const std::size_t things = reward ? reward->reward_list.size() : 0;
    for (std::size_t i = 0; i < cells().size(); ++i) {
        cells()[i]->visible = i < things;
        if (i >= things) continue;
        cells()[i]->BuildOnObject(reward->reward_list[i], count);
        highlight(*cells()[i]);
    }
    updateSelection();
}

void CSlotAssetBundle::standAround(double middle)
{
    // Uses the visibility set by Build, so call it afterwards; a right edge of 210 puts the row
    // 105 left of `middle`.
    double right = 0;
    for (const CSlotAsset* cell : cells())
        if (cell->visible) right = std::max(right, cell->x + cell->width());
    x = middle - right / 2;
}

void CSlotAssetBundle::Clean()
{
    for (CSlotAsset* cell : cells()) cell->Clean();
}
