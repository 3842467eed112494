#pragma once

#include "game/logic/Fought.h"
#include "lib/RemainTimer.h"

/// The actions of the boss raid. The client reloads the raid's state every minute, and in the raid's lobby every ten
/// seconds.
class RaidLogic {
public:
    /// Countdowns to the next reload of the raid's state: `mRaidTimer_1` in the raid's lobby, `mRaidTimer_0` elsewhere.
    static RemainTimer mRaidTimer_0, mRaidTimer_1;
    /// Seconds between two reloads of the raid's state: `mInterval_1` in the raid's lobby, `mInterval_0` elsewhere.
    static int mInterval_0, mInterval_1;

    static void initTimer(int notice_interval = 60, int lobby_interval = 10);
    static void StartRaidTimer_0() { mRaidTimer_0.setCount(mInterval_0); }
    static void StopRaidTimer_0() { mRaidTimer_0.tickOff(); }
    static void StartRaidTimer_1() { mRaidTimer_1.setCount(mInterval_1); }
    static void StopRaidTimer_1() { mRaidTimer_1.tickOff(); }

    static void loadRaidInfoToNoticeBossRaid();
    static void loadRaidInfoToBossRaidPage();
    static void reload(); ///< calls the one of the two whose countdown is running
    static void raidPlayerInfo();
    static void getRaidReward(int type); ///< `type`: 1 for the day's reward, 2 for the month's
    static void onRaidBattle(Fought fought = {});
    static void requestRaidOneRanking(); ///< loads the ranking by the best single battle
    static void requestRaidRanking();    ///< loads the ranking by total damage
};
