#pragma once

#include <optional>

#include "game/data/RankingData.h"
#include "lib/RemainTimer.h"
#include "lib/Then.h"

/// The actions on the conquests: their schedules come from the game server, the running war from the conquest server.
class GuildWarLogic {
public:
    enum Kind { GuildConquest = 1, ClanWar, PersonalConquest };

    static int cq_type;                                    ///< whose requests are sent
    static RemainTimer refresh_guildwar;                   ///< until a lobby asks again who waits
    static std::optional<RankingData::List> gcq_rank_list; ///< by the points of the conquest, once it is known

    // The way in: signs in at the conquest server, and asks how things stand
    static void doAuth(Then<> entered);
    static void doAuthClan(Then<> entered);
    static void doAuthGcq3(Then<> entered);

    static void keepFresh(int pause = 10); ///< what a lobby shows: the timer tells it when to ask again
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
