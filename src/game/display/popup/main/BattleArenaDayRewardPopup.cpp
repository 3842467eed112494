/*
 * Binds the ranking popup to the arena: each change passes on the reward list of the player's
 * league, the player's rank and whether a reward is waiting, while a claim goes to `PvpLogic`.
 */
#include "game/display/popup/main/BattleArenaDayRewardPopup.h"

#include "game/data/GameData.h"
#include "game/data/PvpData.h"
#include "game/data/bean/Player.h"
#include "game/display/PageBattleArena/League.h"
#include "game/logic/PvpLogic.h"

const Announce<BattleArenaDayRewardPopup> announced{
    {.key = "battle_arena_dayreward", .tracked_as = "배틀-경기장 일일보상 화면"}};

BattleArenaDayRewardPopup::BattleArenaDayRewardPopup(const ArtNode& art)
    : RankRewardPopup(art, Classes::make<CTooltipLeagueReward>())
{
}

void BattleArenaDayRewardPopup::onChanged()
{
    // Read anew on each change, so that the emblem, the name and the list belong to the same
    // league.
    const Player& player = *GameData::player;
    part<Panel>("instIconLeague").setLook(League::emblem(player.league));
    part<TextField>("text_league").setText(League::name(player.league));
    show(PvpData::getRewardList(player.league), player.rank, GameData::IsBeRewardBattleArena(), player.league);
}

void BattleArenaDayRewardPopup::claim()
{
    PvpLogic::getLeagueReward();
}
