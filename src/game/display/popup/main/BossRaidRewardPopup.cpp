#include "game/display/popup/main/BossRaidRewardPopup.h"

#include "game/data/RaidData.h"
#include "game/logic/RaidLogic.h"

const Announce<BossRaidRewardNormalPopup> announced_normal{{.key = "bossraid_reward_normal"}};
const Announce<BossRaidRewardSpecialPopup> announced_special{{.key = "bossraid_reward_special"}};

namespace {

constexpr int of_day = 1, of_month = 2;

/// Returns the player's rank in the current ranking. If the player has no rank there yet, returns the previous one, as
/// long as its reward can be claimed.
int rankOf(int current, int previous)
{
    return current > 0 ? current : previous;
}

} // namespace

void BossRaidRewardNormalPopup::onChanged()
{
    const PlayerRaid& own = RaidData::player_raid;
    show(RaidData::getRewardList(of_day), rankOf(own.rank_one, own.reward_one), RaidData::IsBeRewardNormalBossRaid());
}

void BossRaidRewardNormalPopup::claim()
{
    RaidLogic::getRaidReward(of_day);
}

void BossRaidRewardSpecialPopup::onChanged()
{
    const PlayerRaid& own = RaidData::player_raid;
    show(RaidData::getRewardList(of_month), rankOf(own.rank, own.reward), RaidData::IsBeRewardSpecialBossRaid());
}

void BossRaidRewardSpecialPopup::claim()
{
    RaidLogic::getRaidReward(of_month);
}
