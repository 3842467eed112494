#pragma once

#include <string>

/// The arena's leagues: 1 bronze, 2 silver, 3 gold.
namespace League {

std::string name(int league);   ///< empty for other numbers
std::string emblem(int league); ///< the name of a drawing in the theme
std::string medal(int league);  ///< the same for the medal that its battles bring

} // namespace League
