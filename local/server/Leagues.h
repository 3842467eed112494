#pragma once

#include "Reply.h"
#include "Rivals.h"
#include "World.h"

/// The leagues of the arena, from world/arena.xml: the standings, and the attacks of simulated players while the player
/// is away. A `rival` record contains the points that a simulated player has won from the player. `battle_log` records
/// describe the latest battles.
namespace Leagues {

/// Returns a row of arena.xml; `number` selects a league or an opponent.
Record rule(const std::string& kind, int number = 0);

void update(World& world); ///< simulates the attacks on the player since the last request

std::string dailyReward(const World& world); ///< returns the reward for the player's rank; empty without a rank
void beginDay(World& world); ///< sends the daily rewards by mail that the player hasn't collected since the last visit

/// Returns the rank in the player's league. The rank is 0 for a player who has never fought, and for simulated players
/// in other leagues.
int rank(const World& world);
int rank(const World& world, const Rival& rival);
int points(const World& world, const Rival& rival);

/// Records a battle between the player and a simulated player. Returns the points that the player has won; they are
/// negative after a defeat.
int score(World& world, const Rival& rival, bool won, bool was_attacked = false, double at = secondsNow());

/// Adds the best hundred players as `rank_list`.
void writeRanking(const World& world, int league, Reply::Element answer);

} // namespace Leagues
