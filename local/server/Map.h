#pragma once

#include <string>

#include "Record.h"

/// The drawing of a section's map: its ground, the roads where its routes run, and the places of its towers.
std::string drawMap(const Record& map);
