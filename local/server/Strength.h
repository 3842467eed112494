#pragma once

#include <string>

#include "World.h"

/// The stats of a hero, exactly as the client shows them. `stat` is "atk", "speed", "range" or "hp".
namespace Strength {

int ofHero(const Record& hero, const std::string& stat); ///< returns the hero's `stat` without equipment
int ofPiece(const Record& piece, const std::string& stat);
int of(const World& world, const Record& hero, const std::string& stat); ///< returns the hero's `stat` with equipment
/// Returns the hero's `stat` with equipment, and with the bonuses of the guild and of a complete set.
int inBattle(const World& world, const Record& hero, const std::string& stat);

// The following functions are faster if several stats of a hero are needed. `worn` is the equipment from `wornBy()`.

Records wornBy(const World& world, const Record& hero);
int of(const Record& hero, const Records& worn, const std::string& stat);
int inBattle(const World& world, const Record& hero, const Records& worn, const std::string& stat);

} // namespace Strength
