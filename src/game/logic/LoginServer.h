#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "game/data/bean/Server.h"

/// The small service that knows the game servers: which accept players, and where this device has played. Without its
/// address there is one server, and nothing to choose.
class LoginServer {
public:
    using ServerList = std::vector<std::shared_ptr<Server>>;

    static bool is_login_server;
    static ServerList server_list; ///< by their ids
    static bool need_term;         ///< the terms must be agreed to
    static std::string term_url1, term_url2;

    static void login(std::function<void()> callback);
    static bool accepts(int id);       ///< whether players may enter the server now
    static bool select(int server_id); ///< whether it lets players in; says why not
    static std::shared_ptr<Server> getServer(int server_id);
    static std::shared_ptr<Server> getMyServer(); ///< the one played last on this device; null when there is none
    static ServerList getServerList() { return server_list; }

    static void report(); ///< the player is in the game
    static void term();   ///< the terms were accepted
    static void resetTerm();
};
