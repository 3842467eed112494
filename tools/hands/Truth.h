#pragma once

#include <functional>
#include <string>

/// Whether the game shows a player what he has.
namespace Truth {

/// Asks the server for the player's whole game, and tells what the client has otherwise, a line each.
void compare(std::function<void(const std::string& differences)> told);

} // namespace Truth
