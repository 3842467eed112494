#pragma once

#include <filesystem>
#include <string>
#include <vector>

/// Starts a local server for a tool that runs without a window. The first call doesn't return: the process becomes the
/// server, which starts the tool again. In the new process, the call returns the path of a temporary folder, where
/// settings.json contains the server's address. The tool has to remove the folder at its end.
std::filesystem::path restartWithServer(char** words, const std::vector<std::string>& server_options);
