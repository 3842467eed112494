#pragma once

#include <string>

#include "Record.h"

/// What things are worth to a player, in gold coins: those that the shop sells what they cost there, all others what it
/// would take to come by them.
namespace Worth {

double of(const std::string& reward_code); ///< of everything that the code gives, "i7*3 e21*1 g0*500"
double ofOneOf(const std::string& things); ///< on average: any of them comes as often as the others
double ofContent(const Record& package);   ///< on average
double ofDraw(const Record& star);         ///< on average

} // namespace Worth
