#include "game/display/Slot/CSlotAssetBundle.h"

#include <algorithm>

#include "game/data/CReward.h"
#include "game/display/View.h"

const Announce<CSlotAssetBundle> announced;

CSlotAssetBundle::CSlotAssetBundle(const ArtNode& art) : Clip(art)
{
    while (findPart("instSlot_" + std::to_string(cells_.size())))
        cells_.push_back(&static_cast<CSlotAsset&>(part("instSlot_" + std::to_string(cells_.size()))));
    for (std::size_t i = 0; i < cells_.size(); ++i)
        cells_[i]->picked = [this, i](CSlotAsset& cell) {
            for (CSlotAsset* other : cells_) other->UnSelected();
            if (tooltip_) tooltip_->Show(cell, cell.thing(), int(i));
        };
}

void CSlotAssetBundle::SetSprite(View& screen, TypeTooltip offers, CTooltipAsset::Screen actions)
{
    tooltip_ = Classes::make<CTooltipAsset>();
    tooltip_->SetAddToMC(screen);
    tooltip_->SetBelongToMC(offers, std::move(actions));
    taps_ = Listening(screen, On::Click, [this](const Event& tap) {
        const auto is_tapped = [&](const CSlotAsset* cell) { return cell->GetValid() && cell->contains(tap.target); };
        if (std::none_of(cells_.begin(), cells_.end(), is_tapped)) UnSelected();
    });
}

void CSlotAssetBundle::Build(const CReward* reward)
{
    Clean();
    if (!reward) return;
    for (std::size_t i = 0; i < std::min(cells_.size(), reward->reward_list.size()); ++i)
        cells_[i]->BuildOnObject(reward->reward_list[i], count);
}

void CSlotAssetBundle::Clean()
{
    for (CSlotAsset* cell : cells_) cell->Clean();
}

void CSlotAssetBundle::UnSelected()
{
    for (CSlotAsset* cell : cells_) cell->UnSelected();
    if (tooltip_) tooltip_->Hide();
}
