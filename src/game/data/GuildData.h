#pragma once

#include <optional>

#include "game/data/bean/Guild.h"

/// The player's guild with its members, and the guilds found by a search.
class GuildData {
public:
    /// The player's guild. Null until it is loaded, and after the player has left the guild. `Player::guild_id` tells
    /// whether the player has a guild.
    static std::shared_ptr<Guild> guild;
    static GuildMember guild_player; ///< the player's own membership
    static std::vector<std::shared_ptr<GuildMember>> member_list;
    static std::vector<std::shared_ptr<Guild>> search_list;
    static std::optional<std::string> searched; ///< last search: "" for all guilds; unset before the first one
    static int guild_rank;

    static void initModel(const Element& answer);
    static std::shared_ptr<const GuildModel> getModel(int grade);

    static void updateSearchList(const Element& answer);
    static void updaterGuild(const Element& answer); ///< guild, own membership and members, as sent with the login
    static void updateMembers(const Element& answer);
    static void updatGuildOnly(const Element& answer); ///< only the guild itself
    static void updateGuildPlayer(const Element& player_guild);
};
