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

    const char* save(World& game); ///< if the game can't be saved, returns the code of the refusal
    void saveAtEnd() { saves_at_end_ = true; }
    void end(World& game); ///< called when the server ends

private:
    std::filesystem::path path_;
    std::string known_;         ///< the file's content, as this server has last read or written it
    bool has_news_ = false;     ///< whether this server has written `known_`, and hasn't kept it as an older game
    bool saves_at_end_ = false; ///< whether `saveAtEnd()` was called since the last save
};
