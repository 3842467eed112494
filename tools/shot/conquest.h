#pragma once

#include <string>
#include <vector>

/// The conquest after so many seconds, on one of its lands. The server must let tests change it.
void showConquest(const std::vector<std::string>& words);
