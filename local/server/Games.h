#pragma once

#include <filesystem>
#include <string>

/// The saved games of a player: the current one in "world.xml", and older ones in "world-1.xml" and so on.
namespace Games {

/// The command with which the player starts the game, for messages.
inline std::string command = "./play";

/// Makes room for a new game: renames the file `game` to "world-1.xml", or to the next number that is free.
void setAside(const std::filesystem::path& game);

/// Returns the highest player id of all saved games in the folder that contains `game`.
int lastPlayer(const std::filesystem::path& game);

/// Swaps the current game with an older one: the number "2" selects "world-2.xml". Throws a std::runtime_error that
/// lists the older games if there is no such game.
void exchange(const std::filesystem::path& game, const std::string& number);

/// Returns whether the game `found` was continued from exactly the state `own`. Both are contents of files.
bool continues(const std::string& found, const std::string& own);

/// Called when the file of another game has arrived here through a synchronised folder. Keeps this file, saves the
/// state in this server's window, `own`, as an older game, and tells the player about both. Returns false if `own`
/// can't be saved.
bool keepBoth(const std::filesystem::path& game, const std::string& own);

} // namespace Games
