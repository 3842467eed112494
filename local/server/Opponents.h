#pragma once

#include "Reply.h"
#include "World.h"

/// The arena's three opponents: a stronger one, an equal one and a weaker one, compared with the player's squad. All
/// suitable rivals take turns. The current opponents are saved as `opponent` records.
namespace Opponents {

void offer(World& world); ///< chooses a rival for each kind; opponents who still fit stay
/// Lets the next `offer()` replace one opponent: 1 is the stronger, 2 the equal, 3 the weaker one.
void next(World& world, int kind);
void tell(const World& world, Reply::Element answer); ///< adds the opponents as `battle_player_list`

} // namespace Opponents
