#pragma once

#include <functional>
#include <string>

#include "World.h"

/// The players on this server.
namespace Players {

/// Returns the game of another player with this name, or null if there is none. `Clients` sets this function.
inline std::function<World*(const World& asking, const std::string& name)> find = [](const World&, const std::string&) {
    return nullptr;
};

/// Whether the player of `world` has this name. Ignores case.
bool isCalled(const World& world, const std::string& name);

/// Whether another player, real or simulated, has this name. Ignores case.
bool isTaken(const World& asking, const std::string& name);

/// Whether the name sounds like a member of the staff, such as "GM". The chat highlights the names of the staff.
bool soundsOfficial(const std::string& name);

} // namespace Players
