#pragma once

#include <string>

#include "Record.h"

/// The values of things in gold coins: the shop's price, or else an estimate of what it takes to get them.
namespace Worth {

double of(const std::string& reward_code); ///< of everything that the code gives, "i7*3 e21*1 g0*500"
double ofOneOf(const std::string& things); ///< the average, if each is equally likely
double ofContent(const Record& package);   ///< on average
double ofDraw(const Record& star);         ///< on average

} // namespace Worth
