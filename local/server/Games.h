#pragma once

#include <filesystem>
#include <string>

/// The saved games of a player: the current one in "world.xml", and older ones in "world-1.xml" and so on.
namespace Games {

void setAside(const std::filesystem::path& game); ///< renames the game, if there is one, and prints its number

int lastPlayer(const std::filesystem::path& game); ///< returns the highest player id in all saved games of this folder

/// Exchanges the current game with the older one of this number. Throws a std::runtime_error if there is none.
void exchange(const std::filesystem::path& game, const std::string& number);

} // namespace Games
