#include "game/display/Slot/CSlotEventDefenseReward.h"

const Announce<CSlotEventDefenseReward> announced;

namespace {

std::string rangeOf(const RankTier& tier, const std::string& unit)
{
    const std::string start = std::to_string(tier.rank_start) + unit;
    if (tier.rank_start == tier.rank_end) return start;
    return start + "~" + (tier.rank_end >= 0 ? std::to_string(tier.rank_end) + unit : "");
}

} // namespace

CSlotEventDefenseReward::CSlotEventDefenseReward(const ArtNode& art) : Clip(art)
{
    instIconBox.onClick([this] {
        if (tapped) tapped(instIconBox, *tier_);
    });
}

void CSlotEventDefenseReward::Build(const std::shared_ptr<const RankTier>& tier, int own_rank, const std::string& unit)
{
    tier_ = tier;
    text_rank_range.setText(rangeOf(*tier, unit));
    text_reward_name.setText(tier->name);
    instIconGuildGrade.stopAt(tier->reward_grade);
    instSelected.visible = instlblRank.visible = own_rank > 0 && tier->checkRank(own_rank);
}
