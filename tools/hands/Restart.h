#pragma once

#include <filesystem>
#include <string>
#include <vector>

/// Starts a local server for a tool without a window. The first call replaces this process by the server, and the
/// server starts the tool again. In the new process, the call returns a temporary folder, whose settings.json contains
/// the server's address. The tool has to remove the folder at its end.
std::filesystem::path restartWithServer(char** words, const std::vector<std::string>& server_options);
