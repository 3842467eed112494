#pragma once

#include <map>
#include <string>

/// Parses a list of days of the month, such as "5,12,19". Returns each day's position in the list, from 1.
std::map<int, int> placesOfDays(const std::string& days);
