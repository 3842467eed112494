#include "game/display/popup/main/EventRewardPopup.h"

#include <algorithm>

#include "game/data/AttackData.h"
#include "game/data/GameData.h"
#include "game/data/GuildData.h"
#include "game/data/bean/EventDefense.h"
#include "game/data/bean/Guild.h"
#include "game/data/bean/Player.h"
#include "game/logic/EventLogic.h"
#include "lib/StringUtil.h"

const Announce<EventRewardPopup> announced{{.key = "event_reward"}};

void EventRewardPopup::onCreated()
{
    instSlotBundle.SetSprite(*this, mpTooltip);
    instIconBox.onClick([this] {
        if (reward_one) mpTooltip->Show(instIconBox, *reward_one);
    });
    onTap(part("btn_reward"), "btn_click1", [] {
        if (const auto event = AttackData::chkEventDefense(1)) EventLogic::getEventReward(event->id);
    });
}

void EventRewardPopup::onActivated()
{
    onChanged();
}

void EventRewardPopup::onChanged()
{
    showPlayer();
    showStanding();
}

void EventRewardPopup::showPlayer()
{
    const Player& player = *GameData::player;
    const auto guild = player.guild_id > 0 ? GuildData::guild : nullptr;
    part<TextField>("text_level").setText(std::to_string(player.level));
    part<TextField>("text_player_name").setText(player.name);
    part<TextField>("text_guild_name").setText(guild ? guild->name : "");
    instIconGuildGrade.stopAt(guild ? guild->grade - 1 : 1);
}

void EventRewardPopup::showStanding()
{
    const auto event = AttackData::chkEventDefense(1);
    const auto standing = event ? AttackData::getEventPlayer(event->id) : nullptr;
    const bool can_take = standing && event->remain_updater.count <= 0 && standing->status == 0;
    part<TextField>("text_rank").setText(standing ? StringUtil::commaInt(standing->rank) : "");
    part<Button>("btn_reward").enable(can_take);
    instIconBox.stopAt(can_take ? 2 : 1);

    const auto tiers = AttackData::getRewardList(event ? event->id : 0);
    const int rank = standing ? standing->rank : 0;
    instSlotBundle.Build(tiers, rank);
    const auto own = std::find_if(tiers.begin(), tiers.end(), [&](const auto& tier) { return tier->checkRank(rank); });
    reward_one = standing && own != tiers.end() ? *own : nullptr;
    if (reward_one) instIconGuildGrade.stopAt(reward_one->reward_grade);
}
