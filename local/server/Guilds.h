#pragma once

#include <functional>
#include <string>
#include <vector>

#include "Reply.h"
#include "World.h"

struct Rival;

/// The guilds of this world. Those of the rivals follow from who is in them and from time, as world/rivals.xml has
/// them. One that a player founds or joins is kept, for all players together: `guild`, and everybody in it,
/// `guild_member`. `player_guild` is what a player has of his own there.
namespace Guilds {

enum Grade { Member = 1, Vice, Master };

Record own(const World& world); ///< the player's; an empty record when he is in none
Record self(const World& world);
Record member(const World& world, int player_id); ///< of the player's guild
Records members(const World& world);
bool isPlayer(const Record& member);
std::string nameFor(const World& world, const Rival& rival); ///< of the guild that he is in by now
std::vector<std::string> mates(const World& world);          ///< the names of the rivals in the player's guild
int rank(const World& world);                                ///< of the player's among all

Record fanClan(const World& world);     ///< a row of the streaming platform's clans: the player's own there
Record clanOfGuild(const World& world); ///< the one that he talks and fights with; without a guild his own
bool exists(const std::string& name);
std::string lockOf(int guild_id); ///< the digits that it asks for; none when it is open
void setLock(World& world, const Record& guild, const std::string& password);

void found(World& world, const std::string& name, const std::string& intro, const std::string& password);
std::string join(World& world, int guild_id); ///< why he can't: the code of a refusal, or nothing
void leave(World& world);                     ///< the last player takes with him what was kept
void expel(World& world, const Record& member);
void forget(World& world); ///< the player is in no guild any more

/// An amount, "gold" or "exp", or a hero's "atk" or "hp", as the buff that the guild has started raises it.
int withBuff(const World& world, const char* what, int amount);

std::string dailyReward(const Record& guild);
void beginDay(World& world); ///< yesterday's reward comes by mail to who hasn't taken it

void pass(World& world);                        ///< what time has brought: see GuildLife.cpp
void contribute(World& world, int points);      ///< the player has done something for his guild
void invite(World& world, const Rival& rival);  ///< who answers by mail after a while
void invite(const World& world, World& player); ///< who reads how to come
void awaitNewcomers(const Record& own_guild);   ///< from now on

/// Between two members: whether a gift `waits` to be taken, and how long the giver `rests` before the next one.
Record gift(World& world, int giver, int taker);

void visitAll(
    const std::function<void(const Records& guilds)>& look); ///< the rivals', the best first; they go with the call
void tellAll(const std::string& search, Reply::Element answer, const char* field = "name");
void tellRanking(Reply::Element answer);
void tellOwn(const World& world, Reply::Element answer);

// For those who live in them

void settle(World& world);               ///< what follows from members and contribution
void rise(const Record& guild);          ///< from its contribution
Record keep(World& world, int guild_id); ///< one of the rivals' from now on, with all in it; empty when there is none
Record enter(World& world, const Record& guild, const Rival& newcomer);
Record enter(World& world, const Record& guild, int id, const std::string& name, int level);

} // namespace Guilds
