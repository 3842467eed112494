#pragma once

#include <string>
#include <vector>

#include "game/display/Activation.h"

/// Turns the words of a command line into what a screen is opened with: numbers, texts, and records by their numbers.
/// "-" is none. A record that isn't said is one of those that the player has.
ValueMaker valuesOf(std::vector<std::string> words);
