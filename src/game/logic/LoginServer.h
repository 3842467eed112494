#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "game/data/bean/Server.h"

/// Connects to the login server, which lists the game servers. The list shows which servers accept players, and on
/// which servers this device has played. If there is no login server, there is only one game server.
class LoginServer {
public:
    using ServerList = std::vector<std::shared_ptr<Server>>;

    static bool is_login_server;
    static ServerList server_list; ///< sorted by id
    static bool need_term;         ///< whether the player has to accept the terms
    static std::string term_url1, term_url2;

    static void login(std::function<void()> callback);
    static bool accepts(int id);       ///< whether players may enter the server now
    static bool select(int server_id); ///< returns false, after a message, if the server is closed
    static std::shared_ptr<Server> getServer(int server_id);
    static std::shared_ptr<Server> getMyServer(); ///< the server of this device's last login; null if there is none
    static ServerList getServerList() { return server_list; }

    static void report(); ///< reports the player's id, name and level
    static void term();   ///< reports that the terms were accepted
    static void resetTerm();
};
