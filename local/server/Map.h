#pragma once

#include <string>

#include "Record.h"

/// Draws a section's map: the ground, the roads, and the places for towers. Returns the drawing as XML, in the format
/// of the client's theme.
std::string drawMap(const Record& map);
