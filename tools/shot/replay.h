#pragma once

#include <string>
#include <vector>

/// A battle of two squads that the local server's rules decide: "arena-2", "dungeon-1" or "raid", and a seed.
void showReplay(const std::vector<std::string>& words);
