#pragma once

#include "World.h"

/// What happens in every game by itself, and chance.
namespace Rules {

void pass(World& world);     ///< what time has brought since the last request
void remember(World& world); ///< keeps what there is as org_..., so that an answer tells what its action has changed
void grow(World& world);     ///< raises the levels that experience has reached, and what follows from levels
int random(int below);       ///< from 0
void repeatLuck(int seed);   ///< the same chances follow each time
int openSlots(const char* slots, int level); ///< "rune_slot" or "squad_slot": how many a player of that level has
std::string oneOf(const std::string& words);

/// What heroes win, with the power that is imbued in what they wear: strengthen(world, "Gold", 500).
int strengthen(const World& world, const char* power, int amount);

} // namespace Rules
