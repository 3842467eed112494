#pragma once

#include <array>
#include <string>
#include <vector>

#include "platform/Clip.h"

/// The places of the squad, for heroes and for runes. They open one after another as the player's level rises.
namespace Places {

using Prospects = std::array<const char*, 5>; ///< text keys: which place opens next; the last one if all are open

std::string prospect(const Prospects& texts, int taken, int open);

/// Locks the places that aren't open yet and writes their level to "text_level". The first lock belongs to place
/// `first`.
void showLocks(const std::vector<Clip*>& locks, int first, int open, int (*levelOf)(int place));

} // namespace Places
