#pragma once

#include <filesystem>
#include <string>

#include "World.h"

/// The file in which the only player's game is saved. It is locked, so that only one window on this computer plays the
/// game.
///
/// The server never overwrites a game that it hasn't read or written itself. Players copy their games between
/// computers, sometimes while a window is open. Then the server saves nothing more: its own game is kept as an older
/// one, and the next start goes on with the file.
class SavedGame {
public:
    explicit SavedGame(const std::string& file); ///< if `file` is empty, nothing is read or saved

    const std::filesystem::path& path() const { return path_; }
    bool lock() const;      ///< returns false if another window plays the game
    void read(World& game); ///< loads the file, if there is one; a damaged file is renamed

    /// Saves the game. If that fails, returns the code of the refusal. With `keeps_date`, the file keeps its date, so
    /// that it isn't newer than the file of a computer on which the player has continued the game.
    const char* save(World& game, bool keeps_date = false);

    /// If another computer's game is in the file, keeps this server's own game as an older one, and returns the code of
    /// the refusal.
    const char* check();

private:
    const char* notKept() const; ///< tells the player that the game can't be saved, and returns the code of the refusal

    std::filesystem::path path_;
    std::string known_; ///< the game as this server has last read or written it; empty if it is kept as an older game
};
