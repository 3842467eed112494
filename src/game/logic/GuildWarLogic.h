#pragma once

#include <optional>

#include "game/data/RankingData.h"
#include "lib/RemainTimer.h"
#include "lib/Then.h"

/// The actions of the conquests. Schedules come from the game server, the current war from the conquest server.
class GuildWarLogic {
public:
    enum Kind { GuildConquest = 1, ClanWar, PersonalConquest };

    static int cq_type;                                    ///< the `Kind` of conquest whose lobby was opened last
    static RemainTimer refresh_guildwar;                   ///< countdown to the next reload of the lobby
    static std::optional<RankingData::List> gcq_rank_list; ///< ranking by conquest points, after it is loaded

    // Log in at the conquest server and load the lobby
    static void doAuth(Then<> entered);
    static void doAuthClan(Then<> entered);
    static void doAuthGcq3(Then<> entered);

    static void renewSession(Then<> renewed); ///< logs in again, without a message if that fails

    /// Finds out whether the player has joined a war before they left the game. After a failure, tries again: first in
    /// `pause` seconds, then less and less often.
    static void resume(int pause = 10);
    static bool isWarExpected(); ///< whether the player waits for a war, probably without touching the screen

    static void keepFresh(int pause = 10); ///< schedules the next reload of the lobby, in `pause` seconds
    static void doReloadDetail();
    static void doReloadClanDetail();
    static void doJoin();
    static void doJoinGcq3();
    static void onLeave();

    static void getGcqMainInfo();
    static void getGcq3MainInfo();
    static void reqCQinfoData();
    static void reqCQ3infoData();
    static void reqAddInfo();

    static void reqGcqRanking();
    static void reqGuildRanking();
    static void getCqReward();
};
