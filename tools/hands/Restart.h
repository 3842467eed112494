#pragma once

#include <filesystem>
#include <string>
#include <vector>

/// Starts a local server for a tool without a window. The server takes the place of this process and starts the program
/// again; only that second call returns. The result is a temporary folder with a settings.json that leads to the
/// server. The tool has to remove the folder.
std::filesystem::path restartWithServer(char** words, const std::vector<std::string>& server_options);
