/*
 * Supplies the conquest's rewards and the guild's rank to the base class, and requests the reward
 * when the player claims it.
 */
#include "game/display/popup/main/GcqRewardPopup.h"

#include "game/data/Conquest.h"
#include "game/data/GameData.h"
#include "game/data/GcqData.h"
#include "game/data/GuildData.h"
#include "game/data/bean/Player.h"
#include "game/logic/GuildWarLogic.h"

const Announce<GcqRewardPopup> announced{{.key = "gcq_reward"}};

void GcqRewardPopup::onChanged()
{
    constexpr int guild_conquest = 1;

    const Player& player = *GameData::player;
    const auto guild = player.guild_id > 0 ? GuildData::guild : nullptr;
    const auto schedule = GameData::guildwar.chkGcqMain();
    // Rank 0 stands for no guild. Claiming needs a schedule in its reward stage and a cq_reward
    // that isn't above 0 yet.
    show(GcqData::getRewardList(guild_conquest), guild ? guild->cq_rank : 0,
         schedule && schedule->getStateView() == GcqMainModel::StateView::Rewards && player.cq_reward <= 0);
}

void GcqRewardPopup::claim()
{
    GuildWarLogic::getCqReward();
}
