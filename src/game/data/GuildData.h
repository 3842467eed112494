#pragma once

#include <optional>

#include "game/data/bean/Guild.h"

/// The player's guild with its members, and the guilds found by a search.
class GuildData {
public:
    /// The player's guild. Null until it is loaded, and after the player has left the guild. To find out whether the
    /// player has a guild, use `Player::guild_id`.
    static std::shared_ptr<Guild> guild;
    static GuildMember guild_player; ///< the player's own membership
    static std::vector<std::shared_ptr<GuildMember>> member_list;
    static std::vector<std::shared_ptr<Guild>> search_list;
    /// The text of the last search; "" for a search for all guilds. Unset before the first search.
    static std::optional<std::string> searched;
    static int guild_rank;

    static void initModel(const Element& answer);
    static std::shared_ptr<const GuildModel> getModel(int grade);

    static void updateSearchList(const Element& answer);
    static void updaterGuild(const Element& answer); ///< stores the guild and its members after the login
    static void updateMembers(const Element& answer);
    static void updatGuildOnly(const Element& answer); ///< updates the guild, but not its members
    static void updateGuildPlayer(const Element& player_guild);
};
