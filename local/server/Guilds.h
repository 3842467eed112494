#pragma once

#include <functional>
#include <string>
#include <vector>

#include "Reply.h"
#include "World.h"

struct Rival;

/// The guilds of this world. Those of the rivals follow from who is in them and from time, as world/rivals.xml has
/// them. The player's own is kept in his game, `guild`, with the others in it, `guild_member`; his own row is
/// `player_guild`.
namespace Guilds {

enum Grade { Member = 1, Vice, Master };

Record own(const World& world); ///< the player's; an empty record when he is in none
Record member(const World& world, int player_id);
std::string nameFor(const World& world, const Rival& rival); ///< of the guild that he is in by now
std::vector<std::string> mates(const World& world);          ///< the names of all others in the player's guild
int rank(const World& world);                                ///< of the player's among all

bool exists(const std::string& name);
std::string lockOf(int guild_id); ///< the digits that it asks for; none when it is open, or not there

void found(World& world, const std::string& name, const std::string& intro, bool is_public);
bool join(World& world, int guild_id); ///< false when it is full, or gone
void leave(World& world);              ///< with him goes what he has founded

std::string dailyReward(const Record& guild);
void beginDay(World& world); ///< yesterday's reward comes by mail to who hasn't taken it

void pass(World& world);                      ///< what time has brought: see GuildLife.cpp
void contribute(World& world, int points);    ///< the player has done something for his guild
void invite(World& world, int player_id);     ///< he answers by mail after a while
void awaitNewcomers(const Record& own_guild); ///< from now on

void visitAll(const std::function<void(const Records& guilds)>& look); ///< the best first; they go with the call
void tellAll(const std::string& search, Reply::Element answer, const char* field = "name");
void tellRanking(const World& world, Reply::Element answer);
void tellOwn(const World& world, Reply::Element answer);

// For those who live in them

void settle(World& world);                         ///< what follows from members and contribution
Record enter(World& world, const Rival& newcomer); ///< into the player's guild

} // namespace Guilds
