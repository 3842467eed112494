#pragma once

#include "Reply.h"
#include "World.h"

/// The arena's three opponents: a stronger one, an equal one and a weaker one, compared with the player's squad. All
/// suitable rivals take turns. The current opponents are saved as `opponent` records.
namespace Opponents {

void offer(World& world);          ///< chooses one of each kind; opponents who still fit stay
void next(World& world, int kind); ///< lets the next `offer()` replace the stronger (1), equal (2) or weaker (3) one
void tell(const World& world, Reply::Element answer); ///< adds the opponents as `battle_player_list`

} // namespace Opponents
