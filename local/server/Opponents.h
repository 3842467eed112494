#pragma once

#include "Reply.h"
#include "World.h"

/// Whom the arena offers the player: somebody stronger, an equal, and somebody weaker. They follow from his squad's
/// power, and all who fit take turns. The game keeps them as `opponent`.
namespace Opponents {

void offer(World& world);                             ///< somebody of each kind; who still fits stays
void next(World& world, int kind);                    ///< the next offer has another one: 1 stronger, 2 equal, 3 weaker
void tell(const World& world, Reply::Element answer); ///< as `battle_player_list`

} // namespace Opponents
