#pragma once

#include <filesystem>
#include <set>
#include <string>

#include "World.h"

/// The file in which the only player's game is saved. It is locked, so that only one window on this computer plays the
/// game.
///
/// A program may synchronise the folder with other computers. If the player has continued the game there, the server
/// goes on with the new file. If both computers have continued it, both games are kept. See also `Actions::Kind`.
class SavedGame {
public:
    explicit SavedGame(const std::string& file); ///< if `file` is empty, nothing is read or saved

    const std::filesystem::path& path() const { return path_; }
    bool lock() const;      ///< returns false if another window plays the game
    void read(World& game); ///< loads the file, if there is one; a damaged file is renamed

    const char* save(World& game); ///< if the game can't be saved, returns the code of the refusal
    void saveSoon();               ///< lets `update()` save the game after a minute
    void update(World& game);      ///< called before each request
    void end(World& game);         ///< called when the server ends

    // If the server has gone on with a new file, the client still shows the older game until it logs in. Until then,
    // all its requests are refused. After the login, the client sends them again, but actions that were meant for the
    // older game must not be carried out: the equipment that the player sells, for example, may have become much
    // better.

    void logIn() { needs_login_ = false; }
    bool refuses(const std::string& request); ///< whether the client has to log in first; `request` is its key
    bool hasRefused(const std::string& request) const { return refused_.contains(request); }

private:
    void follow(World& game);
    void savePostponed(World& game);

    std::filesystem::path path_;
    std::string saved_;             ///< the file's content, as this server has last read or written it
    double save_at_ = 0;            ///< when to save the game; 0 if `saveSoon()` wasn't called since the last save
    bool needs_login_ = false;      ///< whether the client still shows the game as it was before `follow()` replaced it
    std::set<std::string> refused_; ///< the keys of the requests that such a client has sent
};
