#pragma once

/// The actions on the defence events.
class EventLogic {
public:
    static void getEventinfo();               ///< when the world map opens
    static void refreshEvents();              ///< at the end of an event's countdown
    static void requestEventRanking();        ///< its rows come through RankingData
    static void getEventReward(int event_id); ///< what the player's rank has won
};
