#pragma once

#include <string>

#include "lib/Then.h"

/// The actions on the player's account.
class PlayerLogic {
public:
    static void reqPlayerInfo();  ///< reloads the player's record
    static void reqDailyUpdate(); ///< called when the server's day changes; reloads what the server renews each day
    static void reqTimerReset();  ///< reloads the heroes and the countdowns of tax, forge and temple
    static void reqPlayerGcqInfo();

    // After the server has sent the ranking, these functions call `RankingData::loaded`
    static void requestHeroRanking();
    static void requestGuildRanking();

    static void shotNotice(); ///< shows the offerwall's notices, once after each start of the client

    static std::string agreement1, agreement2; ///< the terms, after they are loaded
    static void reqAgreement(Then<> loaded);   ///< loads both texts of the terms
    static void doGameLeave();                 ///< deletes the account and quits

    // Rewards
    static void reqChkLoginReward();    ///< requests the reward for playing a long time
    static void getEventFirstReward();  ///< claims the reward for a new player's first days
    static void getGoldenEventReward(); ///< claims the reward of the "golden time" event
    static void reqToast();             ///< claims the reward for tapping the button "Promotion" in the town
    static void reqCashEvent();         ///< claims the reward for the total of all purchases
    static void reqCoupon(int event_id, const std::string& number);

    // Claim the streaming platform's currency: once for installing the game, and each day for logging in
    static bool isVell; ///< whether the server has told today's amount
    static void reqVellNew();
    static void reqVellIng();
};
