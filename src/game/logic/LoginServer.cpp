/*
 * Loads the list of game servers and directs Comm to the chosen one. login() has to run first,
 * because it sets is_login_server, which the other steps check. With a login URL it fills
 * server_list, and select() later gives the chosen server's base URL to Comm. Without one, login()
 * sets up Comm itself, select() agrees to any id, and no reports go to a login server. The id that
 * select() remembers is sent along by report().
 */
#include "game/logic/LoginServer.h"

#include <cmath>

#include "game/Ui.h"
#include "game/common/InterDevice.h"
#include "game/common/net/Comm.h"
#include "game/data/GameData.h"
#include "game/data/Records.h"
#include "game/data/bean/Player.h"
#include "game/main/ClientProperty.h"
#include "lib/L.h"
#include "lib/Log.h"
#include "platform/Http.h"
#include "platform/TimeUtil.h"
#include "platform/Uid.h"

bool LoginServer::is_login_server = false;
LoginServer::ServerList LoginServer::server_list;
bool LoginServer::need_term = false;
std::string LoginServer::term_url1, LoginServer::term_url2;

namespace {

// Compared with the state of a server; any other state counts as closed.
constexpr int accepts_players = 1;

int server_id = 0; ///< the last server that the player has chosen

// The parameters are a copy, so the caller's set stays unchanged. Callers check first that there
// is a login server: without a login URL, the result would begin with the bare name.
std::string address(const char* name, Parameters parameters)
{
    const ClientProperty& prop = GameData::prop;
    parameters.add("uid1", prop.uid1);
    parameters.add("uid2", prop.uid2);
    parameters.add("time", std::to_string(std::llround(TimeUtil::currTime())));
    return prop.login_url.value_or("") + name + "?" + parameters.encoded();
}

/// Sends a report and ignores the answer.
void send(const char* name, const Parameters& parameters = {})
{
    Http::act(address(name, parameters), Uid::createUID(), {});
}

void read(const Element& answer)
{
    const auto servers = makeMap(answer.child("server_list").children("server"), &Server::id);
    // An empty list is only logged, and the login goes on. Then getServer() finds nothing, and
    // select() refuses every id.
    if (servers.empty()) Log::w("[LOGIN login]", "the server_list is empty");
    // An entry for a server that isn't in the list is skipped.
    for (const Element& device : answer.child("device_server_list").children("device_server"))
        if (const auto server = findRecord(servers, device.integer("server_id"))) server->setDevice(device);
    // Clearing first keeps a repeated login from listing the servers twice.
    LoginServer::server_list.clear();
    for (const auto& [id, server] : servers) LoginServer::server_list.push_back(server);
    LoginServer::need_term = answer.integer("need_term") == 1;
    LoginServer::term_url1 = answer.child("term").text("url1");
    LoginServer::term_url2 = answer.child("term").text("url2");
}

} // namespace

void LoginServer::login(std::function<void()> callback)
{
    const ClientProperty& prop = GameData::prop;
    is_login_server = prop.login_url.has_value();
    if (!is_login_server) {
        // No request is needed here, so the callback runs before login() returns. On the other
        // path it runs only after the answer.
        Comm::initBase(prop.base_xml_url.value_or(""));
        return callback();
    }
    Log::i("[LOGIN login]", prop.version, prop.provider);
    const Parameters device{{"version", prop.version}, {"provider", prop.provider}, {"extra1", prop.extra1}};
    const std::string question = address("Login", device);
    // The answer arrives after login() has returned, so the handler owns the callback, and a copy
    // of the address for the log.
    const auto answered = [question, callback = std::move(callback)](const HttpAnswer& answer) {
        const Element::Parsed servers = Element::parse(answer.body);
        // A reply can arrive and even be valid XML without being a server list, so all three
        // conditions are checked before anything stored is replaced.
        if (answer.ok && servers && servers.root.child("server_list")) {
            read(servers.root);
            return callback();
        }
        // A failed request comes first, because its body says nothing useful. Otherwise the XML
        // was either readable but without a list, or not readable at all.
        const std::string reason = !answer.ok ? answer.reason : servers ? "no server_list" : servers.reason;
        Log::e("[LOGIN login]", reason, Http::withoutSecrets(question));
        // The callback isn't called in this case: the client shuts down after the message.
        ui().tell(L::g("UI_LOGIN_SERVER_TEXT_MSG_LOGIN_ERROR"), [] { InterDevice::goto_shutdown.update(); });
    };
    Http::get(question, answered);
}

bool LoginServer::accepts(int id)
{
    const auto server = getServer(id);
    // Without a login server, any id is accepted. With one, an unknown id is refused like a closed
    // server.
    return !is_login_server || (server && server->state == accepts_players);
}

bool LoginServer::select(int id)
{
    if (!is_login_server) return true;
    Log::i("[LOGIN select]", id);
    server_id = id;
    const auto server = getServer(id);
    if (!accepts(id)) {
        // A closed server's own message is preferred. An unknown or silent server gets the general
        // text.
        ui().tell(server && !server->message.empty() ? server->message : L::g("UI_LOGIN_SERVER_TEXT_MSG_FIX"));
        return false;
    }
    // The server can't be null here, since accepts() has refused unknown ids.
    Comm::initBase(server->baseUrl());
    return true;
}

std::shared_ptr<Server> LoginServer::getServer(int id)
{
    for (const auto& server : server_list)
        if (server->id == id) return server;
    return nullptr;
}

std::shared_ptr<Server> LoginServer::getMyServer()
{
    std::shared_ptr<Server> latest;
    // An empty device name excludes a server. Of two logins at 100 and 250, the one at 250 wins;
    // if they are equal, the server that comes first in the list stays.
    for (const auto& server : server_list)
        if (!server->device_name.empty() && (!latest || server->login_at > latest->login_at)) latest = server;
    return latest;
}

void LoginServer::report()
{
    const auto& player = GameData::player;
    if (!player) return;
    const std::string id = std::to_string(player->id), level = std::to_string(player->level);
    InterDevice::call_tapjoy_setdata.update("user_id", id);
    InterDevice::call_tapjoy_setdata.update("user_level", level);
    InterDevice::call_tapjoy_setdata.update("provider", GameData::prop.provider);
    InterDevice::call_tapjoy_setdata.update("vip", "vip" + std::to_string(player->vip));
    // The values above are passed on even without a login server; only the report needs one.
    if (!is_login_server) return;
    Log::i("[LOGIN report]", id);
    send("Report",
         {{"server_id", std::to_string(server_id)}, {"player_id", id}, {"name", player->name}, {"level", level}});
}

void LoginServer::term()
{
    if (!is_login_server) return;
    Log::i("[LOGIN term]");
    send("Term");
}

void LoginServer::resetTerm()
{
    if (!is_login_server) return;
    Log::i("[LOGIN reset term]");
    send("ResetTerm");
}
