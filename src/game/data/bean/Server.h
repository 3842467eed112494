#pragma once

#include <string>

#include "lib/Bean.h"

/// A game server in the login server's list.
struct Server : Bean<Server> {
    int id = 0;
    int state = 0;       ///< 1 while the server accepts logins
    std::string message; ///< the reason if the server accepts no logins
    int seq = 0;
    std::string name, url;
    std::string status_str;
    int status_code = 0; ///< number of the colour in which `status_str` is shown
    std::string extra_str;
    int ssl = 0;

    static constexpr auto nodes =
        fields<&Server::id, &Server::state, &Server::message, &Server::seq, &Server::name, &Server::url,
               &Server::status_str, &Server::status_code, &Server::extra_str, &Server::ssl>();

    std::string device_name; ///< name of this device's player on the server; empty if there is none
    double login_at = 0;     ///< time of this device's last login on the server

    void setDevice(const Element& device_server);
    std::string baseUrl() const; ///< base address of requests to the game server
};
