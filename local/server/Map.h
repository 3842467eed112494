#pragma once

#include <string>

#include "Record.h"

/// Draws a section's map in the language of the client's theme: the ground, the roads, and the places for towers.
std::string drawMap(const Record& map);
