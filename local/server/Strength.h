#pragma once

#include <string>

#include "World.h"

/// The strength of a hero, exactly as the client shows it. `stat` is "atk", "speed", "range" or "hp".
namespace Strength {

int ofHero(const Record& hero, const std::string& stat); ///< without equipment
int ofPiece(const Record& piece, const std::string& stat);
int of(const World& world, const Record& hero, const std::string& stat);       ///< with equipment
int inBattle(const World& world, const Record& hero, const std::string& stat); ///< also with guild and set bonuses

// These are faster if several stats of a hero are needed. `worn` is the equipment from `wornBy()`.

Records wornBy(const World& world, const Record& hero);
int of(const Record& hero, const Records& worn, const std::string& stat);
int inBattle(const World& world, const Record& hero, const Records& worn, const std::string& stat);

} // namespace Strength
