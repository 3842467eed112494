#pragma once

#include "World.h"

/// Gives the player what a reward code says, such as "i7*3 e21*1 h105*0 g0*500", and tells it in the answer's
/// `rewarded`.
void give(World& world, const std::string& code, Reply& reply);
