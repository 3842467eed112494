#pragma once

#include "game/data/RankingData.h"
#include "game/data/bean/Clan.h"
#include "lib/Then.h"

/// The actions on the fan clans of the streaming platform.
class ClanLogic {
public:
    static std::vector<std::shared_ptr<ClanBoard>> board_list; ///< the newest post first
    static RankingData::List clan_rank_list; ///< a clan's row: `level` is its members, `guild_name` its picture

    static void reqClanInfoOnly();
    static void reqClanInfo(Then<> loaded);     ///< the same, for members of a guild
    static void doAttendance();                 ///< of the broadcaster
    static void doBuf(int buff);                ///< starts one for the guild
    static void reqClanRankOpen(Then<> loaded); ///< the ranking
    static void reqChangeNotice(const std::string& notice, Then<> changed);
    static void chkAndChange(); ///< after the player has chosen another clan on the platform

    // The board of the guild's clan
    static void requestClanBoardList(Then<> loaded);
    static void doWriteBoard(const std::string& text, Then<> written);
    static void doDelBoard(int post_id);

    static RankingData::Row getMyClan(); ///< that of the guild, as the ranking tells it; null without one
};
