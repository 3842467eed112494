#pragma once

#include <string>

#include "Chat.h"
#include "Clients.h"
#include "Spoiler.h"

/// Lets tests observe and change the server, if it is started with the option `for_tests`. Tests send these requests
/// with POST. The texts in quotes are examples of a request's body:
///   /local/next?path=game/auth/UserLogin&kind=KIND&times=2 spoils the next answers to a path, see `Spoiler`
///   /local/habits "strict slow" changes how all requests are served
///   /local/forget cancels the effects of `next` and `habits`, and deletes all players and the chat
///   /local/begin "new" begins another game for the player, from the file world/new.xml
///   /local/set "player.vip=3" changes the player's game
///   /local/common "war.starts=@1766300000" changes a record that all players share
///   /local/clock "1766300000" stops the clock at a time
///   /local/seen returns the requests since the last call: a path with its parameters per line
///   /local/done returns the paths of the actions that were carried out since the last call
///   /local/breaches returns how the requests differ from the protocol
class TestRequests {
public:
    TestRequests(Clients& clients, Chat& chat) : clients_(clients), chat_(chat) {}

    /// Answers a request to /local/NAME.
    std::string answer(const std::string& name, const httplib::Request& request, const std::string& body,
                       httplib::Response& response);

    /// Called for each request of a client. Answers it with a fault if a test has ordered one. Otherwise, returns
    /// false.
    bool spoil(const httplib::Request& request, httplib::Response& response);
    /// Called after each request to the game server.
    void note(const std::string& path, const Query& query, const std::string& answer);

    /// Returns the pictures that the tables name, but that don't exist. Draws most pictures, which takes a while.
    static std::string undrawn();

private:
    Clients& clients_;
    Chat& chat_;
    Spoiler spoiler_;
    std::string seen_, done_, breaches_;
};
