#pragma once

#include <functional>
#include <string>

#include "World.h"

/// Who plays on this server.
namespace Players {

/// The game of somebody else, by his name; null when no other player has it. The server knows them all.
inline std::function<World*(const World& asking, const std::string& name)> find = [](const World&, const std::string&) {
    return nullptr;
};

/// Whether another player has it, or one of the world's people. Capitals don't matter.
bool isTaken(const World& asking, const std::string& name);

/// Whether others would take him for somebody who runs the game: the chat shows "[GM]" in a colour of its own.
bool soundsOfficial(const std::string& name);

} // namespace Players
