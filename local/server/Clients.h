#pragma once

#include <functional>
#include <map>
#include <string>

#include "Actions.h"
#include "SavedGame.h"
#include "Server.h"

namespace httplib {
struct Request;
struct Response;
} // namespace httplib

/// The clients of this server and their games. Finds the game of the client that sends a request, saves it, and repeats
/// answers that were lost. If the server has a saved game, all clients play this one.
class Clients {
public:
    using Answer = std::function<std::string(World&)>;

    explicit Clients(const local::Server::Options& options);

    void resume(); ///< loads the saved game, or the one that the player wants instead
    void forget(); ///< deletes all games except the saved one

    /// Calls `prepare` and `answer` with the client's game, and returns the answer. If `answer` has changed the game,
    /// saves it at the time that fits the `kind` of request. If the game can't be saved, undoes the changes and throws
    /// a `Refusal`. An action that was carried out before gets the same answer again.
    std::string visit(
        const httplib::Request& request, httplib::Response& response, const Answer& answer,
        Actions::Kind kind = Actions::Chosen, const std::function<void(World&)>& prepare = [](World&) {});

    /// Begins a game. The player gets a unique name, and an id that no other game has used, not even an older saved
    /// one.
    World begin(const std::string& account) const;
    void save(World& game) { saved_game_.save(game); }
    void finish() { saved_game_.check(); } ///< called before the server ends

    // Sessions end only in tests, see `Spoiler::behave()`. The game server and the conquest server each have their own.

    enum Sessions { AtGame, AtConquest };
    void startSession(Sessions server, httplib::Response& response);
    /// Refuses the request if the client's session has ended.
    void needSession(Sessions server, const httplib::Request& request) const;

private:
    World& gameOf(const httplib::Request& request, httplib::Response& response);

    const local::Server::Options options_;
    SavedGame saved_game_;
    std::map<std::string, World> games_;         ///< by the clients' cookies; a saved game has an empty cookie
    std::map<std::string, std::string> cookies_; ///< by device, so that a restarted client finds its game

    struct Session {
        std::string cookie;
        double begun = 0; ///< in seconds since 1970
    };
    std::map<Sessions, Session> sessions_; ///< the latest ones
};
