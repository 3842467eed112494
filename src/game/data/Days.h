#pragma once

#include <map>
#include <string>

/// Days of a month, parted by commas, with their places in the list from 1.
std::map<int, int> placesOfDays(const std::string& days);
