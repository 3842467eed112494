#pragma once

#include <string>
#include <vector>

/// Shows a battle of two squads. `words` contains the place of the battle, such as "arena-2", "depth-1" or "raid",
/// and a random seed.
void showReplay(const std::vector<std::string>& words);
