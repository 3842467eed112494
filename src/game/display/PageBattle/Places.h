#pragma once

#include <array>
#include <string>
#include <vector>

#include "platform/Clip.h"

/// The squad's places, for heroes and for runes. They open one by one, with the player's level.
namespace Places {

using Prospects = std::array<const char*, 5>; ///< texts: which place opens next, and last that all are open

std::string prospect(const Prospects& texts, int taken, int open);

/// A lock stands over each place from `first` on, and tells its level in "text_level".
void showLocks(const std::vector<Clip*>& locks, int first, int open, int (*levelOf)(int place));

} // namespace Places
