#pragma once

/// The actions of the defence events.
class EventLogic {
public:
    static void getEventinfo();               ///< loads the events
    static void refreshEvents();              ///< like `getEventinfo()`, but in the background
    static void requestEventRanking();        ///< loads the ranking, then calls `RankingData::loaded`
    static void getEventReward(int event_id); ///< claims the reward for the player's rank
};
