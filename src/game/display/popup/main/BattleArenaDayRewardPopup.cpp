#include "game/display/popup/main/BattleArenaDayRewardPopup.h"

#include "game/common/InterDevice.h"
#include "game/data/GameData.h"
#include "game/data/PvpData.h"
#include "game/data/bean/Player.h"
#include "game/display/PageBattleArena/League.h"
#include "game/logic/PvpLogic.h"
#include "lib/StringUtil.h"

const Announce<BattleArenaDayRewardPopup> announced{{.key = "battle_arena_dayreward"}};

void BattleArenaDayRewardPopup::onCreated()
{
    instSlotBundle.SetSprite(*this);
    onTap(btn_reward, "btn_click1", &PvpLogic::getLeagueReward);
}

void BattleArenaDayRewardPopup::onActivated()
{
    InterDevice::call_google_analytics_send_tracker.update("배틀-경기장 일일보상 화면");
    onChanged();
}

void BattleArenaDayRewardPopup::onChanged()
{
    const Player& player = *GameData::player;
    part<Panel>("instIconLeague").setLook(League::emblem(player.league));
    part<TextField>("text_league").setText(League::name(player.league));
    part<TextField>("text_rank").setText(StringUtil::rank(player.rank));
    btn_reward.enable(GameData::IsBeRewardBattleArena());
    instSlotBundle.Build(PvpData::getRewardList(player.league), player.rank);
}
