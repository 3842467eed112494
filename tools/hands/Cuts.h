#pragma once

#include <string>

/// On which sides a drawing of the theme is cut by its box, and how much of it: "right 4"; nothing when all of it is
/// seen. What fills its box is a ground that goes on beyond it, and what crosses most of a side ends there on purpose,
/// as busts do.
std::string cutSides(const std::string& look);
