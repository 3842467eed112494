#pragma once

#include <string>
#include <vector>

#include "game/display/Activation.h"

/// Converts the words of a command line to the arguments of a screen: numbers, texts, and records by their ids. "-"
/// stands for no value. A missing word is replaced by an example, such as a hero of the player.
ValueMaker valuesOf(std::vector<std::string> words);
