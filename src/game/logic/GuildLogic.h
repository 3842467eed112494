#pragma once

/// The actions on guilds.
class GuildLogic {
public:
    static void requestCurrGuild(); ///< the guild with its members
    static void reqGuildInfo();     ///< the player's own row
};
