#pragma once

#include <memory>
#include <string>
#include <vector>

/// The whole world outside the client, on loopback: login server, game servers, downloads, pictures, promotions.
///
/// Only programs on this machine are served: a web page's requests are refused. With `for_tests`, more can be asked
/// for, with POST:
///   /local/next?path=game/auth/UserLogin&kind=KIND&times=2 spoils the next answers to a path: Spoiler.h has the kinds
///   /local/habits with "strict slow" changes how all requests are served
///   /local/forget takes these orders back, and forgets all players and their talk
///   /local/common changes what all players share: "war.starts=@1766300000"
///   /local/seen tells what the client has sent since the last time: paths with their parameters, one a line
///   /local/done tells what of it was done, and not refused: paths alone
///   /local/breaches tells what of it no server has promised to understand
///   /local/undrawn tells which pictures the tables name and nobody has drawn
class Server {
public:
    struct Options {
        std::string account = "returning"; ///< a file of world/: how players begin
        std::string modules;               ///< the folder of the downloads
        int port = 0;                      ///< 0: any free one
        std::string world; ///< the file that keeps the one player's game; empty: each client begins anew
        std::string game;  ///< the number of a game that was set aside, and that is played instead
        bool for_tests = false;
        std::vector<std::string> sets; ///< "player.vip=3": how players begin differently
    };

    explicit Server(const Options& options);
    ~Server();

    int port() const;

private:
    struct Running;
    std::unique_ptr<Running> running_;
};
