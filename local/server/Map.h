#pragma once

#include <string>

#include "Record.h"

/// Draws the map of a section of the campaign: the ground, the roads, and the places for towers. Returns the drawing as
/// XML, in the same format as the drawings in src/game/theme/.
std::string drawMap(const Record& map);
