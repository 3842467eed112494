#include "game/display/Slot/CSlotAssetBundle.h"

#include "game/data/CReward.h"

const Announce<CSlotAssetBundle> announced;

void CSlotAssetBundle::Build(const CReward* reward)
{
    Clean();
    for (std::size_t i = 0; reward && i < std::min(cells().size(), reward->reward_list.size()); ++i) {
        cells()[i]->BuildOnObject(reward->reward_list[i], count);
        cells()[i]->visible = true;
        light(*cells()[i]);
    }
    closeTooltipOfUnseen();
}

void CSlotAssetBundle::Clean()
{
    for (CSlotAsset* cell : cells()) {
        cell->Clean();
        cell->visible = false;
    }
}
