#pragma once

/// The actions on the fan clans of the streaming platform.
class ClanLogic {
public:
    static void reqClanInfoOnly();
    static void doBuf(int buff); ///< starts one for the guild
    static void reqClanInfo();   ///< the same, and opens the clan's page to members of a guild
};
