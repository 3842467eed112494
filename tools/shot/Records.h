#pragma once

#include <string>
#include <vector>

#include "game/display/Arguments.h"

/// The words of a command line as a screen's arguments: numbers, texts, and records such as "hero:111".
Arguments argumentsOf(const std::vector<std::string>& words);

/// The kinds of records, for the usage text.
std::string recordKinds();
