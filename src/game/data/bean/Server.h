#pragma once

#include <string>

#include "lib/Bean.h"

/// A game server of the login server's list.
struct Server : Bean<Server> {
    int id = 0;
    int state = 0;       ///< 1 while it accepts logins
    std::string message; ///< why it doesn't
    int seq = 0;
    std::string name, url;
    std::string status_str;
    int status_code = 0; ///< colour of the status
    std::string extra_str;
    int ssl = 0;

    static constexpr auto nodes =
        fields<&Server::id, &Server::state, &Server::message, &Server::seq, &Server::name, &Server::url,
               &Server::status_str, &Server::status_code, &Server::extra_str, &Server::ssl>();

    std::string device_name; ///< this device's player there; empty when there is none
    double login_at = 0;     ///< this device's last login there

    void setDevice(const Element& device_server);
    std::string baseUrl() const; ///< of the game channel
};
