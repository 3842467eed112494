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
int missedDays(const World& world); ///< at the start of a day: the number of whole days since the player's last visit
/// Multiplies the amounts in a reward text: times("i7*3 g0*500", 2) returns "i7*6 g0*1000".
std::string times(const std::string& reward, int count);
std::string oneOf(const std::string& words); ///< chooses one of the words at random

/// Raises a reward for a battle by the bonuses of imbued equipment and of the guild. `what` is "gold", "exp" or
/// "medal". Only the strongest piece of equipment counts. A fraction is rounded up or down at random: a bonus of 25%
/// turns two medals into two or three.
int withBonuses(const World& world, const char* what, int amount);

} // namespace Rules
