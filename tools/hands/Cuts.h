#pragma once

#include <string>

/// Checks whether the box of a theme drawing cuts off parts of the drawing. Returns the affected sides and how many
/// units are missing there, such as "left 3, right 4". Returns an empty string if nothing is cut off. Ignores intended
/// cuts, such as the edges of a background or the bottom of a bust.
std::string cutSides(const std::string& look);
