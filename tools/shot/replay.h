#pragma once

#include <string>
#include <vector>

/// Shows a battle of two squads. The words are its place, "arena-2", "dungeon-1" or "raid", and a seed.
void showReplay(const std::vector<std::string>& words);
