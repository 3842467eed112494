/*
 * Keeps the conquest rewards in one table grouped by gcq_id: initModel() fills it from the
 * server's answer, and getRewardList() then returns the rewards of one conquest.
 */
#include "game/data/GcqData.h"

#include "game/data/PlayerScoped.h"
#include "game/data/RewardTiers.h"

namespace {

RewardTiers<GcqRewardModel> rewards;
const ServerScoped of_server(rewards);

} // namespace

void GcqData::initModel(const Element& answer)
{
    rewards.init(answer.child("gcq_reward_model_list").children("gcq_reward_model"), &GcqRewardModel::gcq_id,
                 &GcqRewardModel::idx);
}

std::vector<std::shared_ptr<const GcqRewardModel>> GcqData::getRewardList(int gcq_id)
{
    return rewards.of(gcq_id);
}
