#pragma once

#include <filesystem>
#include <string>
#include <vector>

/// Gives a tool that needs no window a local server to itself: the server is started in place of this program, and
/// starts it again beside it. Returns then, with a folder for both, in which settings.json leads to the server; the
/// tool removes it.
std::filesystem::path besideServer(char** words, const std::vector<std::string>& server_options);
