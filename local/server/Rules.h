#pragma once

#include "World.h"

/// Updates the player's game at every request: for example, used action points come back over time. Also provides
/// random numbers.
namespace Rules {

void update(World& world); ///< simulates the time since the last request
/// Called before an action. Copies amounts and levels to other fields, such as `gold` to `org_gold`. The client
/// compares `gold` with `org_gold` to show how much the action has changed.
void copyToOrg(World& world);
/// Raises levels when there is enough experience, and updates all that depends on levels.
void grow(World& world);
int random(int below);     ///< returns a random number from 0 to `below` - 1
void repeatLuck(int seed); ///< makes the random numbers repeatable
/// Returns the number of open slots at this level. `slots` is "rune_slot" or "squad_slot".
int openSlots(const char* slots, int level);
std::string oneOf(const std::string& words); ///< chooses one of the words at random

/// Returns the amount, raised by the equipment that heroes wear: strengthen(world, "Gold", 500) returns 550 if a piece
/// of equipment brings 10% more gold. Only the strongest such piece counts.
int strengthen(const World& world, const char* power, int amount);

} // namespace Rules
