#pragma once

#include <functional>

#include "game/data/RankingData.h"
#include "game/data/bean/Clan.h"

/// The actions on the fan clans of the streaming platform.
class ClanLogic {
public:
    static std::vector<std::shared_ptr<ClanBoard>> board_list; ///< the newest post first
    static RankingData::List clan_rank_list; ///< a clan's row: `level` is its members, `guild_name` its picture

    static void reqClanInfoOnly();
    static void reqClanInfo();     ///< the same, and opens the clan's page to members of a guild
    static void doAttendance();    ///< of the broadcaster
    static void doBuf(int buff);   ///< starts one for the guild
    static void reqClanRankOpen(); ///< opens the ranking
    static void reqChangeNotice(const std::string& notice);
    static void chkAndChange(); ///< after the player has chosen another clan on the platform

    // The board of the guild's clan
    static void requestClanBoardList(); ///< opens it
    static void doWriteBoard(const std::string& text, std::function<void()> written);
    static void doDelBoard(int post_id);

    static RankingData::Row getMyClan(); ///< that of the guild, as the ranking tells it; null without one
};
