#pragma once

/// The actions on the conquests: their schedules come from the game server, the running war from the conquest server.
class GuildWarLogic {
public:
    static int cq_type; ///< whose requests are sent: 1 the guild conquest, 2 the clan war, 3 the personal conquest

    static void getGcqMainInfo();
    static void getGcq3MainInfo();
    static void reqCQinfoData();
    static void reqCQ3infoData();
};
