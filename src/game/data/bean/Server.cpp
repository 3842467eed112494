/*
 * Adds this device's player and login time to a server entry and builds its request address, with
 * https only if `ssl` is exactly 1.
 */
#include "game/data/bean/Server.h"

void Server::setDevice(const Element& device_server)
{
    device_name = device_server.text("name");
    login_at = device_server.real("login_at");
}

std::string Server::baseUrl() const
{
    return (ssl == 1 ? "https://" : "http://") + url + "/game/";
}
