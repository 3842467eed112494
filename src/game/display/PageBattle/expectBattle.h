#pragma once

#include <string>

/// Loads pictures of the next battle before it begins: its ground, such as "arena-1", and the heroes of the player's
/// squad. Otherwise the first battle would begin on an empty screen.
void expectBattle(const std::string& ground);
