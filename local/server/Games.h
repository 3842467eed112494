#pragma once

#include <filesystem>
#include <string>

/// A player's games: the one that he plays, in "world.xml", and those that were set aside, in "world-1.xml" and so on.
namespace Games {

void setAside(const std::filesystem::path& game); ///< and tells the player its number, when there is one

int lastPlayer(const std::filesystem::path& game); ///< the highest number that a player of them has

/// Puts a game that was set aside into the place of the one that is played, and that where it was. Throws a
/// std::runtime_error when there is none of this number.
void change(const std::filesystem::path& game, const std::string& number);

} // namespace Games
