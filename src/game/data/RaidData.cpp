/*
 * Holds the raid and the player's standing in it, both filled from the server's answers, and the
 * table of rewards. The rankers are looked up by rank in the raid's own maps, and a rank that
 * nobody holds gives null.
 */
#include "game/data/RaidData.h"

#include "game/data/PlayerScoped.h"
#include "game/data/RewardTiers.h"

Raid RaidData::raid;
PlayerRaid RaidData::player_raid;
const PlayerScoped of_player(RaidData::raid, RaidData::player_raid);

namespace {

RewardTiers<RaidRewardModel> rewards;
const ServerScoped of_server(rewards);

} // namespace

void RaidData::updateRaid(const Element& answer)
{
    // An answer without a raid clears the old one. `updateRaidPlayer()` differs: without its
    // element, it keeps the player's data.
    const Element element = answer.child("raid");
    if (element)
        raid.setData(element);
    else
        raid.clear();
}

void RaidData::updateRaidPlayer(const Element& answer)
{
    const Element element = answer.child("raid_player");
    if (!element) return;
    player_raid.setData(element);
}

std::shared_ptr<BattlePlayer> RaidData::getRankerByAll(int rank)
{
    return findRecord(raid.rank_all, rank);
}
std::shared_ptr<BattlePlayer> RaidData::getRankerByOne(int rank)
{
    return findRecord(raid.rank_one, rank);
}
std::shared_ptr<BattlePlayer> RaidData::getRankerByGuild(int rank)
{
    return findRecord(raid.rank_guild, rank);
}

void RaidData::initModel(const Element& answer)
{
    // Grouped by `reward_id` and sorted by the first rank of each row; a further call replaces the
    // table.
    rewards.init(answer.child("raid_reward_model_list").children("raid_reward_model"), &RaidRewardModel::reward_id,
                 &RaidRewardModel::rank_start);
}

std::vector<std::shared_ptr<const RaidRewardModel>> RaidData::getRewardList(int reward_id)
{
    return rewards.of(reward_id);
}
