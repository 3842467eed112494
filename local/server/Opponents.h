#pragma once

#include "Reply.h"
#include "World.h"

/// The three opponents that the arena offers: one with more power than the player's squad, one about equal and one with
/// less. Very strong and very weak squads get fewer opponents. All suitable simulated players take turns, in a fixed
/// order. The current opponents are saved as `opponent` records.
namespace Opponents {

void offer(World& world); ///< chooses the opponents that suit the player's current squad
/// Lets the next `offer()` replace the opponent of this kind: 1 is the stronger, 2 the equal, 3 the weaker one.
void next(World& world, int kind);
void write(const World& world, Reply::Element answer); ///< adds the opponents as `battle_player_list`

} // namespace Opponents
