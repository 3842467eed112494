#pragma once

#include "Reply.h"
#include "World.h"

/// The arena's three opponents: a stronger one, an equal one and a weaker one, compared with the player's squad. All
/// suitable rivals take turns. They are saved as `opponent` records.
namespace Opponents {

void offer(World& world);          ///< chooses one of each kind; those who still fit stay
void next(World& world, int kind); ///< the next offer has another one of this kind: 1 stronger, 2 equal, 3 weaker
void tell(const World& world, Reply::Element answer); ///< as `battle_player_list`

} // namespace Opponents
