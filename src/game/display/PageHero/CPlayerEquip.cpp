/*
 * Cells count from 0 and a hero's equipment slots from 1, so cell 0 stands for slot 1, both for
 * the background set once here and for the equipment looked up on each build.
 */
#include "game/display/PageHero/CPlayerEquip.h"

#include "game/data/EquipData.h"
#include "game/data/bean/Hero.h"

const Announce<CPlayerEquip> announced;

CPlayerEquip::CPlayerEquip(const ArtNode& art) : CSlotAssetBundle(art)
{
    for (int i = 0; i < Hero::slots; ++i) cells()[i]->SetBg(i + 1);
}

void CPlayerEquip::BuildEquipOnHero(const std::shared_ptr<Hero>& hero)
{
    for (int i = 0; i < Hero::slots; ++i) {
        CSlotAsset& cell = *cells()[i];
        cell.BuildOnObject(hero ? EquipData::getEquip(hero->getEquip(i + 1)) : nullptr);
        highlight(cell);
    }
    updateSelection();
}
