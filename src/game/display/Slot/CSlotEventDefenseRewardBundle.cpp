#include "game/display/Slot/CSlotEventDefenseRewardBundle.h"

const Announce<CSlotEventDefenseRewardBundle> announced;

void CSlotEventDefenseRewardBundle::SetSprite(View& screen, std::shared_ptr<CTooltipBox> tooltip)
{
    tooltip_ = std::move(tooltip);
    tooltip_->SetAddToMC(screen);
    presses_ = Listening(screen, On::Press, [this] { tooltip_->Hide(); });
}

void CSlotEventDefenseRewardBundle::show(const std::vector<std::shared_ptr<const RankTier>>& tiers, int own_rank)
{
    list.fill(tiers, [this, own_rank](CSlotEventDefenseReward& row, const std::shared_ptr<const RankTier>& tier) {
        row.Build(tier, own_rank);
        row.tapped = [this](const DisplayObject& box, const RankTier& its) {
            if (tooltip_) tooltip_->Show(box, its);
        };
    });
}
