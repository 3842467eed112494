#pragma once

#include <string>

/// Returns the sides on which a drawing of the theme is cut off by its box, and how many units are missing: "right 4".
/// Returns an empty string if nothing is cut. Ignores drawings that are cut on purpose: backgrounds, which fill their
/// box, and busts, which cross more than half of a side.
std::string cutSides(const std::string& look);
