#pragma once

#include <string>
#include <vector>

namespace local { // the client has a class `Server`, too

/// The local server. It takes the place of all servers that a client needs: login, game, chat, conquest, downloads,
/// pictures, store, platforms and promotions.
///
/// The server only answers programs on this machine, and refuses requests from web pages. It runs until the process
/// ends. With `for_tests`, it also accepts these POST requests. The texts in quotes are examples of a request's body:
///   /local/next?path=game/auth/UserLogin&kind=KIND&times=2 spoils the next answers to a path, see `Spoiler`
///   /local/habits "strict slow" changes how all requests are served
///   /local/forget cancels the effects of `next` and `habits`, and deletes all players and the chat
///   /local/begin "new" begins another game for the player, from the file world/new.xml
///   /local/set "player.vip=3" changes the player's game
///   /local/common "war.starts=@1766300000" changes a record that all players share
///   /local/clock stops the clock at a time
///   /local/seen returns the requests since the last call: a path with its parameters per line
///   /local/done returns the paths of the actions that were carried out since the last call
///   /local/breaches returns how the requests differ from the protocol
///   /local/undrawn returns the pictures that the tables name, but that don't exist
class Server {
public:
    struct Options {
        std::string account = "returning"; ///< the file in world/ with which new games begin
        std::string modules;               ///< the folder with the modules that clients download
        int port = 0;                      ///< 0 for any free port
        std::string world; ///< the file with the saved game of the only player; if empty, each client begins a new game
        std::string game;  ///< the number of an older saved game to continue, see `Games::exchange()`
        bool begins = false; ///< whether to begin a new game even if there is a saved one, which is kept
        /// Whether the first start saves a new game, and keeps a game of the account "returning" as an older one.
        bool shows_around = false;
        bool for_tests = false;
        std::vector<std::string> sets; ///< changes to new games, such as "player.vip=3"
    };

    explicit Server(const Options& options);

    int port() const;

    /// Waits until the current action is completed and saved. The server carries out no further one. Call this before
    /// the process ends.
    void finish();

private:
    struct Running;
    Running& running_; ///< never deleted: its threads may still be waiting for requests when the process ends
};

} // namespace local
