#pragma once

#include <map>
#include <string>

/// Parses the days of a month, separated by commas. Maps each day to its place in the list, starting with 1.
std::map<int, int> placesOfDays(const std::string& days);
