#pragma once

#include "game/data/RankingData.h"
#include "game/data/bean/Clan.h"
#include "lib/Then.h"

/// The actions on the fan clans of the streaming platform.
class ClanLogic {
public:
    static std::vector<std::shared_ptr<ClanBoard>> board_list; ///< the newest post first
    /// The ranking of clans. In its rows, `level` is the number of members and `guild_name` the address of the picture.
    static RankingData::List clan_rank_list;

    static void reqClanInfoOnly();
    static void reqClanInfo(Then<> loaded);     ///< loads the clan; `loaded` is called only for members of a guild
    static void doAttendance();                 ///< records the broadcaster's attendance of the day
    static void doBuf(int buff);                ///< starts a buff for the guild
    static void reqClanRankOpen(Then<> loaded); ///< loads the ranking
    static void reqChangeNotice(const std::string& notice, Then<> changed);
    static void chkAndChange(); ///< moves the guild to the clan that its master has chosen on the streaming platform

    // The board of the guild's clan
    static void requestClanBoardList(Then<> loaded);
    static void doWriteBoard(const std::string& text, Then<> written);
    static void doDelBoard(int post_id);

    static RankingData::Row getMyClan(); ///< the guild's clan as a row of the ranking; null if there is none
};
