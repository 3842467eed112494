#pragma once

#include <string>

#include "lib/Then.h"

/// The actions on the player's account.
class PlayerLogic {
public:
    static void reqPlayerInfo();  ///< at the end of the record's countdowns
    static void reqDailyUpdate(); ///< at the turn of the server's day
    static void reqTimerReset();  ///< after a time in the background: brings all countdowns back to the server's
    static void reqPlayerGcqInfo();

    // Their rows come through RankingData
    static void requestHeroRanking();
    static void requestGuildRanking();

    static void shotNotice(); ///< the offerwall's notices, once in a run

    static std::string agreement1, agreement2; ///< the terms, once they have come
    static void reqAgreement(Then<> loaded);   ///< both of them
    static void doGameLeave();                 ///< deletes the account, and ends the game

    // Rewards
    static void reqChkLoginReward();    ///< whether a long stay has earned one
    static void getEventFirstReward();  ///< of the first days
    static void getGoldenEventReward(); ///< of the golden time
    static void reqToast();             ///< for looking at the promotion
    static void reqCashEvent();         ///< of the event that rewards purchases
    static void reqCoupon(int event_id, const std::string& number);

    // The streaming platform's currency, for installing and for logging in
    static bool isVell; ///< today's was asked for
    static void reqVellNew();
    static void reqVellIng();
};
