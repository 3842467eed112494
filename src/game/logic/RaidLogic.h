#pragma once

#include "game/logic/Fought.h"
#include "lib/RemainTimer.h"

/// The actions on the boss raid. Its state is asked for again and again: slowly for the town's notice, fast for the
/// lobby.
class RaidLogic {
public:
    static RemainTimer mRaidTimer_0, mRaidTimer_1; ///< of the notice, of the lobby
    static int mInterval_0, mInterval_1;           ///< in seconds; 0 until the town has set them

    static void initTimer(int notice_interval = 60, int lobby_interval = 10);
    static void StartRaidTimer_0() { mRaidTimer_0.setCount(mInterval_0); }
    static void StopRaidTimer_0() { mRaidTimer_0.tickOff(); }
    static void StartRaidTimer_1() { mRaidTimer_1.setCount(mInterval_1); }
    static void StopRaidTimer_1() { mRaidTimer_1.tickOff(); }

    static void loadRaidInfoToNoticeBossRaid();
    static void loadRaidInfoToBossRaidPage();
    static void raidPlayerInfo();
    static void getRaidReward(int type);          ///< 1 of the day, 2 of the month
    static void onRaidBattle(Fought fought = {}); ///< against the boss
    static void requestRaidOneRanking();          ///< by the best single battle
    static void requestRaidRanking();             ///< by all damage
};
