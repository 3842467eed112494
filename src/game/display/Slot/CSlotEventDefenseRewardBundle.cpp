/*
 * Builds one row for each tier and connects the taps on the rows' boxes to one shared tooltip.
 * Until SetSprite has supplied that tooltip, taps have no effect.
 */
#include "game/display/Slot/CSlotEventDefenseRewardBundle.h"

#include <algorithm>

const Announce<CSlotEventDefenseRewardBundle> announced;

void CSlotEventDefenseRewardBundle::SetSprite(View& screen, std::shared_ptr<CTooltipBox> tooltip)
{
    tooltip_ = std::move(tooltip);
    tooltip_->SetAddToMC(screen);
    presses_ = Listening(screen, On::Press, [this] { tooltip_->Hide(); });
}

void CSlotEventDefenseRewardBundle::show(const std::vector<std::shared_ptr<const RankTier>>& tiers, int own_rank,
                                         int league)
{
    const auto badgeOf = [=](const std::shared_ptr<const RankTier>& tier) {
        constexpr int best = 10;
        const auto place = std::ranges::find(tiers, tier) - tiers.begin();
        // In a league the badge follows the position in the list: the first tier gets 10, the
        // fourth 7, and the tenth and later ones 1.
        return league > 0 ? std::max(best - int(place), 1) : tier->reward_grade;
    };
    // Captures by value, so `badgeOf` carries its own copy of the tiers and doesn't depend on the
    // caller's list.
    list.fill(tiers, [=, this](CSlotEventDefenseReward& row, const std::shared_ptr<const RankTier>& tier) {
        row.Build(tier, own_rank, badgeOf(tier), league);
        row.tapped = [this](const DisplayObject& box, const RankTier& its) {
            if (tooltip_) tooltip_->Show(box, its);
        };
    });
}
