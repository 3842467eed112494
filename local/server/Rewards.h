#pragma once

#include "World.h"

/// Gives the player what a reward code says, such as "i7*3 e21*1 h105*0 g0*500 $0*5", and tells it in the answer's
/// `rewarded`.
void give(World& world, const std::string& code, Reply& reply);

/// Takes a price in the same code from the player: g silver, $ gold, m medals, i7 items of the model 7. An item that
/// was paid with goes into the answer. False, with the refusal that the player reads, when something lacks; then
/// nothing is taken.
bool take(World& world, const std::string& code, Reply& reply);
