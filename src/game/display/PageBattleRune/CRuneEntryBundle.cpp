/*
 * Fills the cells with the equipped runes and finds a rune's slot again. Slots count from 1 and
 * cells from 0, so both methods shift by one.
 */
#include "game/display/PageBattleRune/CRuneEntryBundle.h"

#include "game/data/GameData.h"
#include "game/data/bean/Equip.h"
#include "game/data/bean/Rune.h"

const Announce<CRuneEntryBundle> announced;

void CRuneEntryBundle::Build()
{
    for (int slot = 1; slot <= int(cells().size()); ++slot) {
        CSlotAsset& cell = *cells()[slot - 1];
        // Without equipment data, each cell is built with null.
        cell.BuildOnObject(GameData::player_equip ? GameData::player_equip->getRune(slot) : nullptr,
                           CSlotAsset::Count::None);
        highlight(cell);
    }
    updateSelection();
}

int CRuneEntryBundle::slotOf(const CSlotAsset::Thing& rune) const
{
    // A rune that is in no cell gives one more than the number of cells.
    return int(std::ranges::find(cells(), rune, &CSlotAsset::thing) - cells().begin()) + 1;
}
