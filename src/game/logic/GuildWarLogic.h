#pragma once

#include <optional>

#include "game/data/RankingData.h"
#include "lib/RemainTimer.h"
#include "lib/Then.h"

class Conquest;

/// The actions of the conquests. Schedules come from the game server, lobbies and wars from the conquest server.
class GuildWarLogic {
public:
    static RemainTimer clanwar_refresh_timer;              ///< countdown to the next reload of the clans' lobby
    static std::optional<RankingData::List> gcq_rank_list; ///< ranking by conquest points, after it is loaded

    // Log in at the conquest server and load the lobby
    static void doAuth(Conquest& conquest, Then<> entered);
    static void doAuthClan(Then<> entered);

    static void renewSession(bool is_covered, Then<> renewed); ///< logs in again, without a message if that fails

    /// Finds out whether the player has joined a war before they left the game. After a failure, tries again: first in
    /// `pause` seconds, then less and less often.
    static void resume(int pause = 10);
    static bool isWarExpected(); ///< whether the player waits for a war, probably without touching the screen

    static void doReloadDetail(Conquest& conquest); ///< reloads the lobby
    static void doReloadClanDetail();
    static void doJoin(Conquest& conquest);
    static void onLeave(Conquest& conquest);

    static void getGcqMainInfo(Conquest& conquest); ///< reloads the schedule
    static void reqCQinfoData(Conquest& conquest);  ///< reloads the lobby or the war at the end of a countdown
    static void reqAddInfo();                       ///< loads the standing of the player's guild, and the best guilds
    static void reqAddInfoOnly(); ///< reloads them in the background, unless the player hasn't seen them yet

    static void reqGcqRanking();
    static void reqGuildRanking();
    static void getCqReward();
};
