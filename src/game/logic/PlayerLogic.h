#pragma once

#include <string>

/// The actions on the player's account.
class PlayerLogic {
public:
    static void reqPlayerInfo();  ///< at the end of the record's countdowns
    static void reqDailyUpdate(); ///< at the turn of the server's day
    static void reqTimerReset();  ///< after a time in the background: brings all countdowns back to the server's

    static std::string agreement1, agreement2; ///< the terms, once they have come
    static void reqAgreement();                ///< fetches both and opens them
    static void doGameLeave();                 ///< deletes the account, and ends the game

    // The streaming platform's currency, for installing and for logging in
    static void reqVellNew();
    static void reqVellIng();
};
