#pragma once

#include <optional>

#include "game/data/bean/Guild.h"

/// The player's guild with its members, and the guilds that a search has found.
class GuildData {
public:
    static std::shared_ptr<Guild> guild; ///< null when the player has left it
    static GuildMember guild_player;     ///< the player's own row
    static std::vector<std::shared_ptr<GuildMember>> member_list;
    static std::vector<std::shared_ptr<Guild>> search_list;
    static std::optional<std::string> searched; ///< what `search_list` answers: "" is all guilds; none before the first
    static int guild_rank;

    static void initModel(const Element& answer);
    static std::shared_ptr<const GuildModel> getModel(int grade);

    static void updateSearchList(const Element& answer);
    static void updaterGuild(const Element& answer); ///< guild, own row and members, as a session begins with them
    static void updateMembers(const Element& answer);
    static void updatGuildOnly(const Element& answer); ///< the guild alone
    static void updateGuildPlayer(const Element& player_guild);
};
