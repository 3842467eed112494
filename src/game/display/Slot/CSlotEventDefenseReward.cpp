/*
 * Shows one tier of rank rewards and passes a tap on its box, together with the tier, to `tapped`.
 */
#include "game/display/Slot/CSlotEventDefenseReward.h"

#include "lib/L.h"

const Announce<CSlotEventDefenseReward> announced;

namespace {

std::string rangeOf(const RankTier& tier)
{
    const auto told = [](int rank) { return L::g("UI_CSLOT_RANK_TEXT_TEXT_RANK", rank); };
    if (tier.rank_start == tier.rank_end) return told(tier.rank_start);
    // A negative `rank_end` leaves the range open, so the text ends with "~".
    return told(tier.rank_start) + "~" + (tier.rank_end >= 0 ? told(tier.rank_end) : "");
}

} // namespace

CSlotEventDefenseReward::CSlotEventDefenseReward(const ArtNode& art) : Clip(art)
{
    instIconBox.onClick([this] {
        // `tier_` is null until Build has run, so Build has to come before any tap that is
        // reported.
        if (tapped) tapped(instIconBox, *tier_);
    });
}

void CSlotEventDefenseReward::Build(const std::shared_ptr<const RankTier>& tier, int own_rank, int badge, int league)
{
    tier_ = tier;
    text_rank_range.setText(rangeOf(*tier));
    text_reward_name.setText(tier->name);
    instIconGuildGrade.stopAt(badge);
    // The box is always shown as not ready: league 2 gives frame 2 * 2 + 1 = 5.
    instIconBox.stopAt(boxOf(league, false));
    instSelected.visible = instlblRank.visible = own_rank > 0 && tier->checkRank(own_rank);
}
