#pragma once

#include <functional>
#include <string>
#include <vector>

#include "Reply.h"
#include "World.h"

struct Rival;

/// The guilds. Simulated guilds consist of simulated players, and are calculated from world/rivals.xml and the time.
/// When a player founds or joins a guild, the server saves the guild as a `guild` record, and its members as
/// `guild_member` records. All players share these records. `player_guild` contains the player's own state.
namespace Guilds {

enum Grade { Member = 1, Vice, Master };

Record own(const World& world);  ///< returns the player's guild; an empty record if there is none
Record self(const World& world); ///< returns the player's record as a member; an empty record without a guild
Record member(const World& world, int player_id); ///< returns a member of the player's guild
Records members(const World& world);
bool isPlayer(const Record& member);
std::string nameFor(const World& world, const Rival& rival); ///< returns the name of the simulated player's guild
/// Returns the names of the simulated players in the player's guild.
std::vector<std::string> simulatedMembers(const World& world);
/// Returns the names of the simulated players who write in a fan clan's chat and on its board.
std::vector<std::string> simulatedFans(const Record& clan);
int rank(const World& world); ///< returns the rank of the player's guild

Record fanClan(const World& world);     ///< returns the player's fan clan on the streaming platform
Record clanOfGuild(const World& world); ///< returns the clan of the player's guild; without a guild, `fanClan()`
Record clanInWars(const World& world);  ///< streamers fight for their own clan, all others for that of their guild
bool exists(const std::string& name);
std::string lockOf(int guild_id); ///< returns the guild's password; empty if the guild is open
void setLock(World& world, const Record& guild, const std::string& password);

void found(World& world, const std::string& name, const std::string& intro, const std::string& password);
/// Lets the player join a guild. Returns an error code if this isn't possible, otherwise an empty text.
std::string join(World& world, int guild_id);
void leave(World& world); ///< leaves the guild, and deletes it if nobody is left
void expel(World& world, const Record& member);
void forget(World& world); ///< removes the guild from the player's own records

/// Returns the amount, raised by the active buff of the player's guild. `what` is "gold", "exp", "atk" or "hp".
int withBuff(const World& world, const char* what, int amount);

std::string dailyReward(const Record& guild, int days = 1);
void beginDay(World& world); ///< sends the rewards by mail that the player hasn't taken since the last visit

void update(World& world);                     ///< simulates the time since the last request, see GuildLife.cpp
void contribute(World& world, int points);     ///< adds points to the contribution of the player and of the guild
void invite(World& world, const Rival& rival); ///< invites a simulated player, who answers by mail after a few minutes
/// Invites another player by mail. If that player has a guild, the player of `world` gets a letter instead.
void invite(World& world, World& player);
void awaitNewcomers(const Record& own_guild); ///< starts the countdown until the first simulated player joins

/// Returns the record of gifts from one member to another. The record's field `waits` is 1 while a gift can be taken.
/// Its field `rests` is the time until the giver can send the next gift.
Record gift(World& world, int giver, int taker);

/// Calls `look` with the simulated guilds, the best first. The records exist only during the call.
void visitAll(const std::function<void(const Records& guilds)>& look);
/// Adds the guilds whose `field` contains the search text.
void writeAll(const World& world, const std::string& search, Reply::Element answer, const char* field = "name");
void writeRanking(Reply::Element answer);
void writeOwn(const World& world, Reply::Element answer);

// Only used by the implementation

/// Adds the guild's record. In an edition without conquests, the guild has neither won nor lost any.
void write(const World& world, const Record& guild, Reply::Element answer);
void settle(World& world);               ///< updates everything that depends on the guild's members and contribution
void updateGrade(const Record& guild);   ///< updates the guild's grade and benefits, which depend on its contribution
Record keep(World& world, int guild_id); ///< saves and returns a simulated guild; an empty record if the id is unknown
Record enter(World& world, const Record& guild, const Rival& newcomer);
Record enter(World& world, const Record& guild, int id, const std::string& name, int level);

} // namespace Guilds
