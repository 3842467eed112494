#pragma once

#include <filesystem>
#include <string>
#include <vector>

/// Gives a tool without a window a local server of its own. The first call replaces this process by the server, which
/// starts the tool again. There, the call returns a temporary folder with a settings.json that leads to the server. The
/// tool has to remove the folder.
std::filesystem::path restartWithServer(char** words, const std::vector<std::string>& server_options);
