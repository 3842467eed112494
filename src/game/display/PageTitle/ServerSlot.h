#pragma once

#include <functional>
#include <memory>

#include "game/data/bean/Server.h"
#include "platform/Button.h"
#include "platform/Classes.h"
#include "platform/TextField.h"

/// A game server with its state: a row in the list of servers, or the player's own server.
class ServerSlot : public Clip {
public:
    /// The button chooses this server (`List`) or opens the list of servers (`OwnServer`).
    enum Mode { List, OwnServer };

    explicit ServerSlot(const ArtNode& art);

    void setFunc(std::function<void(int server_id)> function) { choose = std::move(function); }
    void Build(std::shared_ptr<Server> server, Mode mode = List);

private:
    TextField& text_name = part("text_name");
    TextField& text_status = part("text_status");
    TextField& text_etc = part("text_etc");
    TextField& text_last = part("text_last");
    Button& btn_connect = part("btn_connect");
    Button& btn_server_select = part("btn_server_select");

    std::shared_ptr<Server> server;
    std::function<void(int server_id)> choose;
};
