#pragma once

#include "game/data/RankingData.h"
#include "game/data/bean/Clan.h"
#include "lib/Then.h"

/// The actions on fan clans. Players and guilds join a fan clan to support a streamer of the platform Ostrel.
class ClanLogic {
public:
    static std::vector<std::shared_ptr<ClanBoard>> board_list; ///< posts on the message board, the newest first
    /// The ranking of clans. In its rows, `level` is the number of members, and `guild_name` the URL of the picture.
    static RankingData::List clan_rank_list;

    static void reqClanInfoOnly();
    /// Loads the fan clan of the player's guild, then calls `loaded`. A player without a guild sees a message instead.
    static void reqClanInfo(Then<> loaded);
    static void doAttendance();                 ///< checks in for today; only the clan's streamer can do this
    static void doBuf(int buff);                ///< starts a buff for the player's guild
    static void reqClanRankOpen(Then<> loaded); ///< loads the ranking of clans
    static void reqChangeNotice(const std::string& notice, Then<> changed);
    /// Moves the guild to another fan clan, which the guild's master has chosen on the streaming platform.
    static void chkAndChange();

    // The message board of the fan clan
    static void requestClanBoardList(Then<> loaded);
    static void doWriteBoard(const std::string& text, Then<> written);
    static void doDelBoard(int post_id);

    static RankingData::Row getMyClan(); ///< the guild's fan clan as a row of the ranking; null if there is none
};
