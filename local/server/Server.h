#pragma once

#include <string>
#include <vector>

namespace local { // the client has a class `Server`, too

/// The local server. It takes the place of all servers that a client needs: login, game, chat, conquest, downloads,
/// pictures, store, platforms and promotions.
///
/// The server only answers programs on this machine, and refuses requests from web pages. It runs until the process
/// ends.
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
        bool for_tests = false;        ///< whether to answer the requests of TestRequests.h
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
