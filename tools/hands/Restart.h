#pragma once

#include <filesystem>
#include <string>
#include <vector>

/// Starts a local server for a tool without a window. Replaces this process by the server, which then starts the tool a
/// second time. The restarted tool calls this function, too, and gets the path of a temporary folder, whose
/// settings.json contains the server's address. The tool has to remove the folder at its end.
std::filesystem::path restartWithServer(char** words, const std::vector<std::string>& server_options);
