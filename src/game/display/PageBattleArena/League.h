#pragma once

#include <string>

/// The arena's leagues, by their numbers: 1 bronze, 2 silver, 3 gold.
namespace League {

std::string name(int league);   ///< empty for another number
std::string emblem(int league); ///< a drawing of the theme, as is
std::string medal(int league);  ///< what its battles bring

} // namespace League
