#pragma once

#include <string>

#include "World.h"

/// How strong a hero is, to the last unit as his card shows it: `stat` is "atk", "speed", "range" or "hp".
namespace Strength {

int ofHero(const Record& hero, const std::string& stat); ///< alone
int ofPiece(const Record& piece, const std::string& stat);
int of(const World& world, const Record& hero, const std::string& stat);       ///< with all that he wears
int inBattle(const World& world, const Record& hero, const std::string& stat); ///< with his guild's buff and his set's

// For who asks for several of them

Records wornBy(const World& world, const Record& hero);
int of(const Record& hero, const Records& worn, const std::string& stat);
int inBattle(const World& world, const Record& hero, const Records& worn, const std::string& stat);

} // namespace Strength
