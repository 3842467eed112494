#pragma once

#include <string>
#include <vector>

#include "State.h"
#include "game/common/InterSwf.h"

/// Names and descriptions in the player's language.
namespace cq {

std::string nameOf(const State& state, const Place& place);
std::string nameOfSide(const State& state, int team); ///< returns the name of the guild, clan or region
std::string describe(const Place& place);             ///< explains what the place is good for

} // namespace cq
