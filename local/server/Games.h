#pragma once

#include <filesystem>
#include <set>
#include <string>

/// The saved games of a player: the current one in "world.xml", and older ones in "world-1.xml" and so on.
namespace Games {

/// The command with which the player starts the game, for messages.
inline std::string command = "./play";

/// Saves another game as an older one, under the first number that is free, unless exactly this game is saved already.
/// Returns its number, or 0 if the game can't be saved.
int keep(const std::filesystem::path& game, const std::string& text);

std::set<int> numbers(const std::filesystem::path& game); ///< returns the numbers of all older games

/// Returns the older game with this number, as the player has typed it. Throws a std::runtime_error that lists the
/// older games if there is no such game.
int find(const std::filesystem::path& game, const std::string& number);

/// Swaps the current game with an older one: the number 2 selects "world-2.xml".
void exchange(const std::filesystem::path& game, int number);

/// Returns the highest player id of all saved games in the folder that contains `game`.
int lastPlayer(const std::filesystem::path& game);

/// Called when another computer's game is in the file `game`. Saves the game in this server's window, `own`, as an
/// older one, and tells the player about both. Returns false if `own` can't be saved.
bool keepBoth(const std::filesystem::path& game, const std::string& own);

} // namespace Games
