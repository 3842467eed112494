#pragma once

#include "Reply.h"
#include "World.h"

/// The schedule of the conquests, from world/conquest.xml, and their rewards: points and victories for guilds in a
/// monthly ranking, and prizes by mail for players. The record `conquest` contains the player's own state. Its `phase`
/// overrides the schedule if it is set to "open", "reward" or "closed". For the wars themselves, see Wars.h.
namespace Conquests {

void update(World& world); ///< begins a new day or month, and gives the prizes of ended wars

bool isOpen(const World& world, int kind);
void tellSchedule(const World& world, int kind, Reply::Element answer);
bool mayJoin(const World& world, int kind);        ///< whether the daily limit allows another war
void count(World& world, int kind, int joins = 1); ///< counts a war for the limit; `joins` is -1 to undo it

/// How many wars a guild or clan of rivals fights and wins in a number of `days`. `might` is its strength, from 0 to 1.
struct Fought {
    int wars, victories;
};
Fought fought(double days, double might);

enum By { Points, Victories };
void tellRanking(By by, Reply::Element answer);
void tellGuild(const World& world, Reply::Element answer); ///< adds the guild's ranks, and whether a reward is due
Record reward(const World& world); ///< the reward for the guild's rank; empty if none can be taken
void takeReward(World& world);
void tellClans(const World& world, Reply::Element answer); ///< adds the texts about the clan war

} // namespace Conquests
