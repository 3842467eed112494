#pragma once

#include "World.h"

/// Updates that the server makes to the player's game at every request, and random numbers.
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

/// Returns the amount, raised by the equipment that heroes wear: strengthen(world, "Gold", 500) uses pieces with the
/// power "Gold". If there are several, only the strongest one has an effect.
int strengthen(const World& world, const char* power, int amount);

} // namespace Rules
