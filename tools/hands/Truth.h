#pragma once

#include <functional>
#include <string>

/// Compares what the client shows with what the player owns on the server.
namespace Truth {

/// Loads the player's game from the server and reports what differs in the client, one thing per line.
void compare(std::function<void(const std::string& differences)> told);

} // namespace Truth
