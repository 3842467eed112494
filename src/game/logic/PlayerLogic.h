#pragma once

/// The actions on the player's account.
class PlayerLogic {
public:
    static void reqPlayerInfo();  ///< at the end of the record's countdowns
    static void reqDailyUpdate(); ///< at the turn of the server's day
    static void reqTimerReset();  ///< after a time in the background: brings all countdowns back to the server's
};
