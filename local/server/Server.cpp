#include "Server.h"

#include <httplib.h>
#include <sys/socket.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <mutex>
#include <stdexcept>
#include <thread>

#include "Actions.h"
#include "Calendar.h"
#include "Chat.h"
#include "Clients.h"
#include "Editions.h"
#include "Files.h"
#include "Guilds.h"
#include "Language.h"
#include "Pictures.h"
#include "Platforms.h"
#include "Protocol.h"
#include "Store.h"
#include "Tables.h"
#include "TestRequests.h"
#include "Wars.h"
#include "lib/CryptUtil.h"
#include "lib/tagOf.h"
#include "platform/FileUtil.h"

using httplib::Request, httplib::Response;
using local::Server;

namespace {

// The content types of answers. The HTTP library would compress "text/xml". Between programs on the same machine,
// compressing a text takes longer than sending it.
constexpr const char *xml = "application/x-xml", *json = "application/json", *plain = "text/plain";

/// Returns the names of the simulated players in the speaker's room.
Chat::Names simulatedPlayersIn(const World& game, const Chat::Speaker& who, int room_type)
{
    constexpr int of_guild = 1, of_war = 2, of_clan = 4, of_team = 5;
    if (room_type == of_guild) return Guilds::simulatedMembers(game);
    if (room_type == of_clan) return Guilds::simulatedFans(Guilds::clanOfGuild(game));
    if (room_type == of_war) return Wars::simulatedFighters(std::atoi(who.conquest.c_str()));
    return room_type == of_team ? Wars::simulatedFighters(std::atoi(who.team.c_str())) : Chat::Names();
}

void sendPicture(const Request& request, Response& response)
{
    if (const auto file = Pictures::get(request.matches[1], request.matches[2]))
        response.set_content(*file, request.matches[2] == "jpg" ? "image/jpeg" : "image/png");
    else
        response.status = 404;
}

} // namespace

/// Answers requests. `addRoutes()` lists them.
struct Server::Running {
    explicit Running(const Options& options) : options(options), clients(options), tests(clients, chat) {}

    const Options options;
    httplib::Server http;
    int port = 0;

    std::mutex mutex; ///< guards all members below, because each connection has its own thread
    Clients clients;
    Chat chat;
    TestRequests tests;

    std::string address() const { return "127.0.0.1:" + std::to_string(port); }
    std::string pictures() const { return "http://" + address() + "/resource/images/"; }
    void openPort();
    void writeAddresses() const;
    void addRoutes();
    void answer(Response& response, const char* type, const std::function<std::string()>& handle);

    bool isFromWebPage(const Request& request) const;
    std::string login(const Request& request, Response& response);
    std::string report(const Request& request, Response& response);
    std::string agree(const Request& request, Response& response);
    std::string play(const Request& request, Response& response);
    std::string lead(const Request& request, Response& response);
    std::string talk(const Request& request, Response& response);
    std::string trade(const Request& request, Response& response);
    std::string meetFriends(const Request& request, Response& response);
    std::string listDownloads() const;
};

void Server::Running::addRoutes()
{
    using enum httplib::Server::HandlerResponse;

    http.set_pre_routing_handler([this](const Request& request, Response& response) {
        if (isFromWebPage(request)) {
            response.status = 403;
            return Handled;
        }
        const std::lock_guard lock(mutex);
        return options.for_tests && tests.spoil(request, response) ? Handled : Unhandled;
    });

    // Requests that concern the players' games
    const auto add = [this](const char* path, const char* type, auto handler) {
        const auto handle = [=, this](const Request& request, Response& response) {
            answer(response, type, [&] { return (this->*handler)(request, response); });
            Spoiler::spoil(response);
        };
        http.Get(path, handle);
        http.Post(path, handle);
    };
    add("/login/Login", xml, &Running::login);
    add("/login/Report", xml, &Running::report);
    add("/login/(Term|ResetTerm)", xml, &Running::agree);
    add("/game/(.+)", xml, &Running::play);
    add("/cq/cq/War", xml, &Running::lead);
    add("/cq/(.+)", xml, &Running::play); // the conquest's lobbies
    add("/chat", xml, &Running::talk);
    add("/store/(buy|owned|consume|prices)", json, &Running::trade);
    add("/platform/(.+)", json, &Running::meetFriends);

    // Files, which are the same for all players
    http.Get("/terms/([12])", [](const Request& request, Response& response) {
        response.set_content(FileUtil::read(file("world/terms" + request.matches[1].str() + ".txt")), plain);
    });
    http.Get("/resource/images/(.+)\\.(png|jpg)", sendPicture);
    http.Get("/download/list",
             [this](const Request&, Response& response) { response.set_content(listDownloads(), plain); });
    http.Get("/download/pictures",
             [](const Request&, Response& response) { response.set_content(Pictures::version(), plain); });
    if (!options.modules.empty()) http.set_mount_point("/download", options.modules);
    http.Get("/promotion/(.+)", [](const Request&, Response& response) {
        response.set_content(R"({"notilistcnt": 0, "notilist": []})", json);
    });

    if (!options.for_tests) return;
    http.Get("/local/undrawn",
             [](const Request&, Response& response) { response.set_content(TestRequests::undrawn(), plain); });
    http.Post("/local/(.+)", [this](const Request& request, Response& response, const httplib::ContentReader& read) {
        // Reads the body in parts. Otherwise, the HTTP library would refuse form data of more than 8 KB.
        std::string body;
        read([&](const char* data, std::size_t size) { return void(body.append(data, size)), true; });
        answer(response, plain, [&] { return tests.answer(request.matches[1], request, body, response); });
    });
}

/// Sends the text that `handle` returns, or the reason if it refuses the request.
void Server::Running::answer(Response& response, const char* type, const std::function<std::string()>& handle)
{
    const std::lock_guard lock(mutex);
    try {
        response.set_content(handle(), type);
    } catch (const Refusal& refusal) {
        Reply reply("en");
        reply.refuse(refusal.code, refusal.type);
        response.set_content(reply.text(), xml);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "local-server: %s\n", error.what());
        throw; // the client receives the status 500
    }
}

/// Whether the request comes from a web page. The game never sends `Origin` or `Sec-Fetch-Site`, and its `Host` is
/// always this server's address.
bool Server::Running::isFromWebPage(const Request& request) const
{
    return request.has_header("Origin") || request.has_header("Sec-Fetch-Site") ||
           request.get_header_value("Host") != address();
}

/// Returns the list of servers. Usually, this doesn't change the game, and nothing needs to be saved. So players can
/// log in even if the disk is full.
std::string Server::Running::login(const Request& request, Response& response)
{
    return clients.visit(request, response, [&](World& game) {
        const int needs_terms = game.the("client")["needs_terms"];
        if (game.the("player")["left"]) game = clients.begin("new");
        game.the("client")["needs_terms"] = needs_terms;
        const World servers("servers");
        for (const Record& server : servers.all("server")) server["url"] = address();
        const auto spoken = std::ranges::find(languages(), request.get_header_value("Accept-Language"), tagOf);
        Reply reply(spoken == languages().end() ? "en" : *spoken);
        reply.root().list("server_list", servers.all("server"));
        reply.root().list("device_server_list", game.all("device_server"));
        reply.root().set("need_term", needs_terms);
        Reply::Element term = reply.root().add("term");
        term.set("url1", "http://" + address() + "/terms/1");
        term.set("url2", "http://" + address() + "/terms/2");
        return reply.text();
    });
}

/// Remembers which server the player has entered. The client offers this server at the next login.
std::string Server::Running::report(const Request& request, Response& response)
{
    const auto remember = [&](World& game) {
        const int id = std::atoi(request.get_param_value("server_id").c_str());
        Record entered = game.find("device_server", "server_id", id);
        const bool is_first = !entered;
        if (is_first) entered = game.add("device_server");
        entered["server_id"] = id;
        entered["name"] = request.get_param_value("name");
        Calendar::stamp(entered["login_at"]);
        // New players may close the game during the first battle, before their next action.
        if (is_first) clients.save(game);
        return "<response/>";
    };
    return clients.visit(request, response, remember, Actions::Question);
}

/// Remembers whether the player has accepted the terms.
std::string Server::Running::agree(const Request& request, Response& response)
{
    return clients.visit(request, response, [&](World& game) {
        game.the("client")["needs_terms"] = request.matches[1] == "ResetTerm";
        return "<response/>";
    });
}

/// Answers a request to the game server.
std::string Server::Running::play(const Request& request, Response& response)
{
    const std::string path = request.matches[1];
    if (const std::string& table = Tables::answer(path, request.get_param_value("locale")); !table.empty()) {
        const auto fill = [&](const World& game) {
            return Editions::inOwnWords(table, game.the("client")["provider"].text());
        };
        return clients.visit(request, response, fill, Actions::Question);
    }
    Query query = request.params;
    if (Spoiler::is("strict")) query.erase(Protocol::price);
    const auto prepare = [&](World& game) {
        // Stored for the chat. Its requests don't contain the language, and neither do those of the conquests.
        if (request.has_param("locale")) game.the("client")["language"] = request.get_param_value("locale");
        Actions::passTime(game);
    };
    const auto act = [&](World& game) {
        const auto server = request.path.starts_with("/cq/") ? Clients::AtConquest : Clients::AtGame;
        if (path == (server == Clients::AtGame ? "auth/UserLogin" : "temp/pre_doAuth") || path == "pre/doAuth")
            clients.startSession(server, response);
        else if (path != "auth/DeviceLogin")
            clients.needSession(server, request);
        const std::string answer = Actions::act(game, path, query);
        if (options.for_tests) tests.note(path, request.params, answer);
        return answer;
    };
    return Protocol::promised(path, clients.visit(request, response, act, Actions::kindOf(path), prepare));
}

/// Answers a client that takes part in a war. Clients send such requests all the time, so the game is saved only if the
/// request contains an order.
std::string Server::Running::lead(const Request& request, Response& response)
{
    const auto kind = request.has_param("order") ? Actions::Chosen : Actions::Question;
    const auto answer = [&](World& game) {
        clients.needSession(Clients::AtConquest, request);
        return Wars::answer(game, request.params);
    };
    return clients.visit(request, response, answer, kind);
}

/// Serves the chat. The client sends the player's name, and the ids of their guild, clan and wars. The server checks
/// only the guild: after an expulsion, the client may still send the old guild's id.
std::string Server::Running::talk(const Request& request, Response& response)
{
    auto who = Chat::Speaker::read(CryptUtil::decrypt(request.get_param_value("pan"), chat_key));
    const std::string text = request.get_param_value("msg");
    const auto talk = [&](const World& game) {
        clients.needSession(Clients::AtGame, request);
        if (!Guilds::own(game)["id"].is(who.guild)) who.guild.clear();
        const int type = std::atoi(request.get_param_value("type").c_str());
        if (!text.empty() && !chat.say(who, type, text, secondsNow(), simulatedPlayersIn(game, who, type)))
            throw Refusal{"no_longer_member"};
        const std::int64_t last = std::atoll(request.get_param_value("last_log").c_str());
        return chat.answer(who, last, game.the("client")["language"].text(), secondsNow());
    };
    return clients.visit(request, response, talk, Actions::Question);
}

std::string Server::Running::trade(const Request& request, Response& response)
{
    return clients.visit(request, response, [&](World& game) {
        return askStore(game, request.matches[1], request.get_param_value("product"));
    });
}

std::string Server::Running::meetFriends(const Request& request, Response& response)
{
    return clients.visit(request, response, [&](World& game) {
        return askPlatform(game, request.matches[1], pictures(), request.get_param_value("user"));
    });
}

/// Lists the pictures and modules that clients download, with their versions.
std::string Server::Running::listDownloads() const
{
    std::string list =
        "http://" + address() + "/download/\nPictures\tpictures\t" + Pictures::version() + "\tpictures\n";
    if (std::filesystem::is_directory(options.modules))
        for (const auto& file : std::filesystem::directory_iterator(options.modules)) {
            if (file.path().extension() != ".module") continue;
            const std::size_t version = std::hash<std::string>()(FileUtil::read(file));
            list += file.path().stem().string() + "\t" + file.path().filename().string() + "\t" +
                    std::to_string(version) + "\tswf\n";
        }
    return list;
}

void Server::Running::openPort()
{
    constexpr std::size_t most_connections = 100; // more than enough for the game and a browser

    http.new_task_queue = [] { return new httplib::ThreadPool(most_connections); };
    http.set_keep_alive_max_count(1'000'000);
    http.set_keep_alive_timeout(60); // on a busy machine, a client can be silent for a while
    http.set_read_timeout(60);
    http.set_tcp_nodelay(true);
    // The library's default options would let several servers share a port and its requests.
    http.set_socket_options([](int socket) {
        const int yes = 1;
        ::setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    port = options.port > 0 ? options.port : http.bind_to_any_port("127.0.0.1");
    if (options.port > 0 && !http.bind_to_port("127.0.0.1", options.port))
        throw std::runtime_error("port " + std::to_string(options.port) + " is taken");
}

/// Writes this server's addresses into the tables that clients load.
void Server::Running::writeAddresses() const
{
    for (const Record& row : Tables::rows("device"))
        if (row.node().name() == std::string("client")) {
            row["chat_url"] = "http://" + address() + "/chat";
            row["cq_url"] = "http://" + address() + "/cq/";
        }
    for (const Record& clan : Tables::rows("clans"))
        if (const std::string portrait = clan["portrait"].text(); !portrait.empty())
            clan["address"] = pictures() + portrait + "_frame.jpg";
}

Server::Server(const Options& options) : running_(*new Running(options))
{
    running_.addRoutes();
    running_.openPort();
    running_.clients.resume();
    running_.writeAddresses();
    std::thread([&http = running_.http] { http.listen_after_bind(); }).detach();
}

int Server::port() const
{
    return running_.port;
}

void Server::finish()
{
    running_.mutex.lock();
    running_.clients.finish();
}
