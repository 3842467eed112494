#pragma once

#include <string>

#include "Record.h"

/// Calculates values in gold coins. Uses the shop's price of an item, and estimates for everything else.
namespace Worth {

double of(const std::string& reward);      ///< returns the value of a reward text such as "i7*3 g0*500"
double ofOneOf(const std::string& things); ///< returns the average value of the things in a reward text
double ofContent(const Record& package);   ///< returns the average value of the package's content
double ofDraw(const Record& ticket);       ///< returns the average value of what a gacha draw with this ticket brings

} // namespace Worth
