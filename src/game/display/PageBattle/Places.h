#pragma once

#include <array>
#include <string>
#include <vector>

#include "platform/Clip.h"

/// The places of the squad, for heroes and for runes. They open one after another as the player's level rises.
namespace Places {

/// Keys of five texts. The first four say at which player level the next place opens. The last one says that all places
/// are open.
using Prospects = std::array<const char*, 5>;

/// Returns the text that fits the level of `GameData::player`, followed by the numbers of taken and of open places:
/// "(3/5)".
std::string prospect(const Prospects& texts, int taken, int open);

/// Shows a lock on each place that isn't open yet, with the player level that opens it. `locks[0]` belongs to place
/// `first`.
void showLocks(const std::vector<Clip*>& locks, int first, int open, int (*levelOf)(int place));

} // namespace Places
