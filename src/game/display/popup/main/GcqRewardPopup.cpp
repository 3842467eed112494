#include "game/display/popup/main/GcqRewardPopup.h"

#include <algorithm>

#include "game/data/GameData.h"
#include "game/data/GcqData.h"
#include "game/data/GuildData.h"
#include "game/data/bean/Player.h"
#include "game/display/CDrovutil.h"
#include "game/display/memberName.h"
#include "game/logic/GuildWarLogic.h"
#include "lib/L.h"

const Announce<GcqRewardPopup> announced{{.key = "gcq_reward"}};

void GcqRewardPopup::onCreated()
{
    instSlotBundle.SetSprite(*this, mpTooltip);
    instIconBox.onClick([this] {
        if (own_tier_) mpTooltip->Show(instIconBox, *own_tier_);
    });
    onTap(part("btn_reward"), "btn_click1", &GuildWarLogic::getCqReward);
}

void GcqRewardPopup::onActivated()
{
    constexpr int guild_conquest = 1, rewards = 10;

    const Player& player = *GameData::player;
    const auto guild = player.guild_id > 0 ? GuildData::guild : nullptr;
    const auto schedule = GameData::guildwar.chkGcqMain();
    const int rank = guild ? guild->cq_rank : 0;
    const bool can_take = schedule && schedule->getStateView() == rewards && player.cq_reward <= 0;
    part<TextField>("text_level").setText(std::to_string(player.level));
    part<TextField>("text_player_name").setMarkup(memberName(guild ? guild->name : "", player.name));
    part<TextField>("text_rank")
        .setText(guild ? L::g("UI_POPUP_GCQ_REWARD_TEXT_MSG_CURRENT_RANKING", CDrovutil::ConvertTenThousand(rank))
                       : "");
    part<Button>("btn_reward").enable(can_take);
    instIconBox.stopAt(can_take ? 2 : 1);

    const auto tiers = GcqData::getRewardList(guild_conquest);
    const auto own = std::ranges::find_if(tiers, [&](const auto& tier) { return tier->checkRank(rank); });
    own_tier_ = rank > 0 && own != tiers.end() ? *own : nullptr;
    instSlotBundle.Build(tiers, rank);
    instIconGuildGrade.visible = rank > 0;
    instIconGuildGrade.stopAt(own_tier_ ? own_tier_->reward_grade : 1);
}
