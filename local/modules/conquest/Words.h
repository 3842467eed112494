#pragma once

#include <string>
#include <vector>

#include "State.h"
#include "game/common/InterSwf.h"

/// What is called how, in the player's language.
namespace cq {

std::string nameOf(const State& state, const Place& place);
std::string nameOfSide(const State& state, int banner); ///< of its guild or clan; single players fight for a land
std::string about(const Place& place);                  ///< what one has of it

} // namespace cq
