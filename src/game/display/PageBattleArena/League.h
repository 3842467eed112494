#pragma once

#include <string>

/// The arena's leagues: 1 bronze, 2 silver, 3 gold.
namespace League {

std::string name(int league);   ///< returns an empty text for other numbers
std::string emblem(int league); ///< returns the name of the league's drawing in the theme
std::string medal(int league);  ///< returns the name of the drawing of the league's medal

} // namespace League
