#pragma once

#include "World.h"

/// The rules that apply to each game at every request, and random numbers.
namespace Rules {

void update(World& world); ///< simulates the time since the last request
/// Copies amounts and levels to org_... fields, which tell the client what the action has changed.
void copyToOrg(World& world);
/// Raises levels when there is enough experience, and updates all that depends on levels.
void grow(World& world);
int random(int below);                       ///< from 0 to `below` - 1
void repeatLuck(int seed);                   ///< makes the random numbers repeatable
int openSlots(const char* slots, int level); ///< how many "rune_slot" or "squad_slot" a player of this level has
std::string oneOf(const std::string& words); ///< chooses one of the words at random

/// Returns the amount, raised by an imbued power of this type: strengthen(world, "Gold", 500). Only the strongest one
/// in the heroes' equipment counts.
int strengthen(const World& world, const char* power, int amount);

} // namespace Rules
