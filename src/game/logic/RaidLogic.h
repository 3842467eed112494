#pragma once

#include "game/logic/Fought.h"
#include "lib/RemainTimer.h"

/// The actions of the boss raid. The raid's state is reloaded every minute for the notice in the town, and every ten
/// seconds for the raid's lobby.
class RaidLogic {
public:
    /// Countdowns to the next reload: `mRaidTimer_0` for the town's notice, `mRaidTimer_1` for the lobby.
    static RemainTimer mRaidTimer_0, mRaidTimer_1;
    /// Seconds between two reloads: `mInterval_0` for the town's notice, `mInterval_1` for the lobby.
    static int mInterval_0, mInterval_1;

    static void initTimer(int notice_interval = 60, int lobby_interval = 10);
    static void StartRaidTimer_0() { mRaidTimer_0.setCount(mInterval_0); }
    static void StopRaidTimer_0() { mRaidTimer_0.tickOff(); }
    static void StartRaidTimer_1() { mRaidTimer_1.setCount(mInterval_1); }
    static void StopRaidTimer_1() { mRaidTimer_1.tickOff(); }

    static void loadRaidInfoToNoticeBossRaid();
    static void loadRaidInfoToBossRaidPage();
    static void raidPlayerInfo();
    static void getRaidReward(int type); ///< `type`: 1 for the day's reward, 2 for the month's
    static void onRaidBattle(Fought fought = {});
    static void requestRaidOneRanking(); ///< loads the ranking by the best single battle
    static void requestRaidRanking();    ///< loads the ranking by total damage
};
