#include "Server.h"
#include "Calendar.h"
#include "Files.h"
#include "platform/FileUtil.h"

#include <httplib.h>
#include <sys/socket.h>

#include <algorithm>
#include <cstring>
#include <filesystem>
#include <map>
#include <mutex>
#include <random>
#include <set>
#include <sstream>
#include <thread>
#include <utility>

#include "Actions.h"
#include "Chat.h"
#include "Editions.h"
#include "Games.h"
#include "Guilds.h"
#include "Language.h"
#include "Pictures.h"
#include "Platforms.h"
#include "Players.h"
#include "Protocol.h"
#include "SavedGame.h"
#include "Spoiler.h"
#include "Store.h"
#include "Tables.h"
#include "Wars.h"
#include "lib/CryptUtil.h"
#include "lib/StringUtil.h"
#include "lib/tagOf.h"
#include "platform/Storage.h"

using local::Server;

namespace {

constexpr const char* cookie = "world=";
constexpr const char* key_header = "Idempotency-Key"; ///< answers repeat this header, to show that it is supported

/// The content type of answers. The HTTP library would compress "text/xml". Between programs on the same machine,
/// compressing a text takes longer than sending it.
constexpr const char* xml = "application/x-xml";

/// Keeps the answer to a request, in case the client loses it and sends the request again.
void keepAnswer(World& world, const std::string& request, const std::string& answer)
{
    constexpr std::size_t most = 20; // more than enough: a client only repeats its latest action

    const Records known = world.all("answered");
    if (known.size() >= most) world.remove(known.front());
    const Record answered = world.add("answered");
    answered["request"] = request;
    answered["answer"] = answer;
}

std::string makeId()
{
    std::ostringstream id;
    for (std::random_device random; id.tellp() < 32;) id << std::hex << random();
    return id.str();
}

/// Sets the player's id. `number` must not be the id of a player in any other saved game, because clients store data by
/// player id.
void giveNumber(World& world, int number)
{
    const Record player = world.the("player");
    player["id"] = number;
    for (const char* kind : {"player_mirrin", "player_cash_event"}) world.the(kind)["player_id"] = player["id"];
}

void refuse(httplib::Response& response, const std::string& code, int type = Refusal().type)
{
    Reply reply("en");
    reply.refuse(code, type);
    response.set_content(reply.text(), xml);
}

/// Returns the names of the simulated players in the speaker's room.
Chat::Names simulatedPlayersIn(const World& world, const Chat::Speaker& who, int room_type)
{
    constexpr int of_guild = 1, of_war = 2, of_clan = 4, of_team = 5;
    if (room_type == of_guild) return Guilds::simulatedMembers(world);
    if (room_type == of_clan) return Guilds::simulatedFans(Guilds::clanOfGuild(world));
    if (room_type == of_war) return Wars::simulatedFighters(std::atoi(who.conquest.c_str()));
    return room_type == of_team ? Wars::simulatedFighters(std::atoi(who.team.c_str())) : Chat::Names();
}

} // namespace

struct Server::Running {
    explicit Running(const Options& options) : options(options), saved_game(options.world) {}

    Options options;
    httplib::Server http;
    int port = 0;

    std::mutex mutex; ///< guards all members below, because requests are served in several threads
    std::map<std::string, std::unique_ptr<World>> worlds; ///< the players' games, by their cookies
    std::map<std::string, std::string> cookies; ///< the cookies, by device, so that a restarted client finds its game
    std::string session; ///< the cookie of the client that has logged in last, see the habit "single"
    Chat chat;
    Spoiler spoiler;
    SavedGame saved_game;
    std::string seen, done, breaches; ///< what the tests ask for, see `addRoutesForTests()`

    std::string address() const { return "127.0.0.1:" + std::to_string(port); }
    bool isFromWebPage(const httplib::Request& request) const;

    void visit(
        const httplib::Request& request, httplib::Response& response, const std::function<void(World&)>& what,
        Actions::Kind kind = Actions::Chosen, const std::function<void(World&)>& prepare = [](World&) {});
    World& worldOf(const httplib::Request& request, httplib::Response& response);
    std::unique_ptr<World> begin(const std::string& account) const;
    void resume();
    void login(const httplib::Request& request, httplib::Response& response);
    void report(const httplib::Request& request, httplib::Response& response);
    bool hasSession(const httplib::Request& request) const;
    void play(const httplib::Request& request, httplib::Response& response);
    void lead(const httplib::Request& request, httplib::Response& response);
    void talk(const httplib::Request& request, httplib::Response& response);
    World* findPlayer(const World& asking, const std::string& name) const;
    void picture(const httplib::Request& request, httplib::Response& response);
    void listDownloads(httplib::Response& response) const;
    bool spoil(const httplib::Request& request, httplib::Response& response);
    void addRoutes();
    void addRoutesForTests();
};

/// Whether the request comes from a web page. The game never sends `Origin` or `Sec-Fetch-Site`, and its `Host` is
/// always this server's address.
bool Server::Running::isFromWebPage(const httplib::Request& request) const
{
    return request.has_header("Origin") || request.has_header("Sec-Fetch-Site") ||
           request.get_header_value("Host") != address();
}

/// Calls `prepare` and `what` with the player's game. If `what` has changed the game, saves it at the time that fits
/// the `kind` of request. A request that was answered before gets the same answer again. If the game can't be saved,
/// undoes the changes and answers with an error message.
void Server::Running::visit(const httplib::Request& request, httplib::Response& response,
                            const std::function<void(World&)>& what, Actions::Kind kind,
                            const std::function<void(World&)>& prepare)
{
    const std::lock_guard lock(mutex);
    World& world = worldOf(request, response);
    const std::string key = Spoiler::is("strict") ? "" : request.get_header_value(key_header);
    if (!key.empty()) response.set_header(key_header, key);
    if (const Record known = key.empty() ? Record() : world.find("answered", "request", key))
        return response.set_content(known["answer"].text(), xml);

    prepare(world);
    if (kind == Actions::Question) return what(world);
    const std::string before = world.text(), common = World::common().text();
    what(world);
    if (world.text() == before && World::common().text() == common) return;
    if (!key.empty()) keepAnswer(world, key, response.body);
    if (const char* reason = saved_game.save(world, kind == Actions::DailyReward)) {
        world.resume(before);
        refuse(response, reason);
    }
}

/// Returns the game of the client that sends the request. Clients are identified by their cookie or, if the cookie is
/// lost, by the device id in the parameter `uid1`. A new client gets a new game.
World& Server::Running::worldOf(const httplib::Request& request, httplib::Response& response)
{
    if (!options.world.empty()) return *worlds.at("");
    const std::string sent = request.get_header_value("Cookie");
    const std::size_t place = sent.find(cookie);
    std::string id = place == std::string::npos ? "" : sent.substr(place + std::strlen(cookie), 32);
    std::string& known = cookies[request.get_param_value("uid1")];
    if (worlds.contains(id)) {
        if (request.has_param("uid1")) known = id; // lets the device find its game again if the cookie is lost
        return *worlds[id];
    }
    if (known.empty() || !request.has_param("uid1")) {
        known = makeId().substr(0, 32);
        worlds[known] = begin(options.account);
    }
    response.set_header("Set-Cookie", cookie + known + "; Path=/");
    return *worlds[known];
}

/// Begins a game. The player gets a unique name, and an id that no other game has used, not even an older saved one.
std::unique_ptr<World> Server::Running::begin(const std::string& account) const
{
    auto world = std::make_unique<World>(account);
    const Record player = world->the("player");
    int id = player["id"], number = int(worlds.size()) + 1;
    for (const auto& [cookie, other] : worlds) id = std::max(id, other->the("player")["id"] + 1);
    if (!options.world.empty()) id = std::max(id, Games::lastPlayer(saved_game.path()) + 1);
    giveNumber(*world, id);
    const std::string name = player["name"].text();
    if (number > 1 && !name.empty()) do
            player["name"] = name + std::to_string(number++);
        while (Players::isTaken(*world, player["name"].text()));
    for (const std::string& change : options.sets) world->set(change);
    return world;
}

/// Loads the saved game, or the one that the player wants instead.
void Server::Running::resume()
{
    const std::filesystem::path& place = saved_game.path();
    if (!saved_game.lock()) {
        if (!options.game.empty()) Games::find(place, options.game); // lists the games if there is no such game
        throw std::runtime_error("the game in " + options.world + " is being played already");
    }
    if (options.shows_around && Games::numbers(place).empty()) Games::keep(place, begin("returning")->text());
    worlds[""] = begin(options.account);
    World::keepCommonIn(*worlds[""]);
    // A new game is saved immediately, so that a restarted server continues it, even after a crash.
    if (options.shows_around && !std::filesystem::exists(place)) {
        Storage::write(place.filename(), worlds[""]->text());
    } else if (options.begins) {
        const int number = Games::keep(place, worlds[""]->text());
        if (number == 0) throw std::runtime_error("the new game can't be saved; is the disk full?");
        Games::exchange(place, number);
    }
    if (!options.game.empty()) Games::exchange(place, Games::find(place, options.game));
    saved_game.read(*worlds[""]);
}

/// Sends the list of servers. Usually, this doesn't change the game, and nothing needs to be saved. So players can log
/// in even if the disk is full.
void Server::Running::login(const httplib::Request& request, httplib::Response& response)
{
    visit(request, response, [&](World& world) {
        const int needs_terms = world.the("client")["needs_terms"];
        if (world.the("player")["left"]) world = *begin("new");
        world.the("client")["needs_terms"] = needs_terms;
        const World servers("servers");
        for (const Record& server : servers.all("server")) server["url"] = address();
        const auto spoken = std::ranges::find(languages(), request.get_header_value("Accept-Language"), tagOf);
        Reply reply(spoken == languages().end() ? "en" : *spoken);
        reply.root().list("server_list", servers.all("server"));
        reply.root().list("device_server_list", world.all("device_server"));
        reply.root().set("need_term", needs_terms);
        Reply::Element term = reply.root().add("term");
        term.set("url1", "http://" + address() + "/terms/1");
        term.set("url2", "http://" + address() + "/terms/2");
        response.set_content(reply.text(), xml);
    });
}

/// Remembers which server the player has entered. The client offers this server at the next login.
void Server::Running::report(const httplib::Request& request, httplib::Response& response)
{
    const auto remember = [&](World& world) {
        const int id = std::atoi(request.get_param_value("server_id").c_str());
        Record entered = world.find("device_server", "server_id", id);
        const bool is_first = !entered;
        if (is_first) entered = world.add("device_server");
        entered["server_id"] = id;
        entered["name"] = request.get_param_value("name");
        Calendar::stamp(entered["login_at"]);
        // New players may close the game during the first battle, before their next action.
        if (is_first) saved_game.save(world);
        response.set_content("<response/>", xml);
    };
    visit(request, response, remember, Actions::Question);
}

/// Returns false if another client has logged in since, and the server allows only one session.
bool Server::Running::hasSession(const httplib::Request& request) const
{
    return !Spoiler::is("single") || request.get_header_value("Cookie").find(session) != std::string::npos;
}

void Server::Running::play(const httplib::Request& request, httplib::Response& response)
{
    const std::string path = request.matches[1];
    if (const std::string& table = Tables::answer(path, request.get_param_value("locale")); !table.empty()) {
        const std::lock_guard lock(mutex);
        const std::string provider = worldOf(request, response).the("client")["provider"].text();
        return response.set_content(Editions::inOwnWords(table, provider), xml);
    }
    Query query{request.params.begin(), request.params.end()};
    const auto prepare = [&](World& world) {
        // Stored for the chat. Its requests don't contain the language, and neither do those of the conquests.
        if (request.has_param("locale")) world.the("client")["language"] = request.get_param_value("locale");
        Actions::passTime(world);
    };
    const auto act = [&](World& world) {
        if (options.for_tests) breaches += Protocol::breaches(path, query);
        if (path == "auth/UserLogin" && Spoiler::is("single"))
            response.set_header("Set-Cookie", (session = "session=" + makeId()) + "; Path=/");
        else if (path != "auth/DeviceLogin" && request.path.starts_with("/game/") && !hasSession(request))
            return refuse(response, "invalid_session", 4); // the client logs in and sends the request again
        if (Spoiler::is("strict")) query.erase(Protocol::price);
        response.set_content(Actions::act(world, path, query), xml);
        if (options.for_tests && response.body.find("<message type=") == std::string::npos) done += path + "\n";
    };
    visit(request, response, act, Actions::kindOf(path), prepare);
    response.set_content(Protocol::promised(path, response.body), xml);
}

/// Answers a client that takes part in a war. Clients send such requests all the time, so the game is saved only if the
/// request contains an order.
void Server::Running::lead(const httplib::Request& request, httplib::Response& response)
{
    const Query query{request.params.begin(), request.params.end()};
    const auto answer = [&](World& world) { response.set_content(Wars::answer(world, query), xml); };
    if (request.has_param("order")) return visit(request, response, answer);
    const std::lock_guard lock(mutex);
    answer(worldOf(request, response));
}

/// Serves the chat. The client sends the player's name, and the ids of their guild, clan and wars. The server checks
/// only the guild: after an expulsion, the client may still send the old guild's id.
void Server::Running::talk(const httplib::Request& request, httplib::Response& response)
{
    auto who = Chat::Speaker::read(CryptUtil::decrypt(request.get_param_value("pan"), chat_key));
    const std::string text = request.get_param_value("msg");
    visit(request, response, [&](World& world) {
        if (!hasSession(request)) return refuse(response, "invalid_session", 4);
        if (!Guilds::own(world)["id"].is(who.guild)) who.guild.clear();
        const int type = std::atoi(request.get_param_value("type").c_str());
        if (!text.empty() && !chat.say(who, type, text, secondsNow(), simulatedPlayersIn(world, who, type)))
            return refuse(response, "no_longer_member");
        const std::int64_t last = std::atoll(request.get_param_value("last_log").c_str());
        response.set_content(chat.answer(who, last, world.the("client")["language"].text(), secondsNow()), xml);
    });
    Spoiler::spoil(response);
}

World* Server::Running::findPlayer(const World& asking, const std::string& name) const
{
    for (const auto& [id, world] : worlds)
        if (!name.empty() && world.get() != &asking && Players::isCalled(*world, name)) return world.get();
    return nullptr;
}

void Server::Running::picture(const httplib::Request& request, httplib::Response& response)
{
    if (const auto file = Pictures::get(request.matches[1], request.matches[2]))
        response.set_content(*file, request.matches[2] == "jpg" ? "image/jpeg" : "image/png");
    else
        response.status = 404;
}

void Server::Running::listDownloads(httplib::Response& response) const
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
    response.set_content(list, "text/plain");
}

bool Server::Running::spoil(const httplib::Request& request, httplib::Response& response)
{
    const std::string path = request.path.substr(1);
    const std::lock_guard lock(mutex);
    if (options.for_tests && !path.starts_with("local/"))
        seen += path + "?" + httplib::detail::params_to_query_str(request.params) + "\n";
    return spoiler.answer(path, response);
}

void Server::Running::addRoutes()
{
    const auto nothing = [](const httplib::Request&, httplib::Response& response) {
        response.set_content("<response/>", xml);
    };
    http.set_pre_routing_handler([this](const httplib::Request& request, httplib::Response& response) {
        if (isFromWebPage(request)) {
            response.status = 403;
            return httplib::Server::HandlerResponse::Handled;
        }
        return spoil(request, response) ? httplib::Server::HandlerResponse::Handled
                                        : httplib::Server::HandlerResponse::Unhandled;
    });
    http.Get("/login/Login", [this](const auto& request, auto& response) { login(request, response); });
    http.Get("/login/Report", [this](const auto& request, auto& response) { report(request, response); });
    http.Get("/login/(Term|ResetTerm)", [this, nothing](const httplib::Request& request, httplib::Response& response) {
        visit(request, response,
              [&](World& world) { world.the("client")["needs_terms"] = request.matches[1] == "ResetTerm"; });
        nothing(request, response);
    });
    http.Get("/terms/([12])", [](const httplib::Request& request, httplib::Response& response) {
        response.set_content(FileUtil::read(file("world/terms" + request.matches[1].str() + ".txt")), "text/plain");
    });
    const auto playing = [this](const httplib::Request& request, httplib::Response& response) {
        play(request, response);
        Spoiler::spoil(response);
    };
    http.Get("/game/(.+)", playing);
    http.Post("/game/(.+)", playing);
    http.Get("/resource/images/(.+)\\.(png|jpg)",
             [this](const auto& request, auto& response) { picture(request, response); });
    http.Get("/download/list",
             [this](const httplib::Request&, httplib::Response& response) { listDownloads(response); });
    http.Get("/download/pictures", [](const httplib::Request&, httplib::Response& response) {
        response.set_content(Pictures::version(), "text/plain");
    });
    if (!options.modules.empty()) http.set_mount_point("/download", options.modules);
    http.Get("/store/(buy|owned|consume|prices)", [this](const httplib::Request& request, httplib::Response& response) {
        visit(request, response, [&](World& world) {
            const std::string answer = askStore(world, request.matches[1], request.get_param_value("product"));
            response.set_content(answer, "application/json");
        });
        Spoiler::spoil(response);
    });
    http.Get("/platform/(.+)", [this](const httplib::Request& request, httplib::Response& response) {
        visit(request, response, [&](World& world) {
            const std::string portraits = "http://" + address() + "/resource/images/";
            response.set_content(askPlatform(world, request.matches[1], portraits, request.get_param_value("user")),
                                 "application/json");
        });
        Spoiler::spoil(response);
    });
    http.Get("/chat", [this](const auto& request, auto& response) { talk(request, response); });
    http.Get("/cq/cq/War", [this](const auto& request, auto& response) {
        lead(request, response);
        Spoiler::spoil(response);
    });
    http.Get("/cq/(.+)", playing); // the conquest's lobbies
    http.Get("/promotion/(.+)", [](const httplib::Request&, httplib::Response& response) {
        response.set_content(R"({"notilistcnt": 0, "notilist": []})", "application/json");
    });
    if (options.for_tests) addRoutesForTests();
}

/// Adds the addresses under /local/, which Server.h describes.
void Server::Running::addRoutesForTests()
{
    // Reads the body in parts. Otherwise, the HTTP library would refuse form data of more than 8 KB.
    const auto order = [this](const httplib::Request& request, httplib::Response&, const httplib::ContentReader& read) {
        std::string body;
        read([&](const char* data, std::size_t size) { return void(body.append(data, size)), true; });
        const std::lock_guard lock(mutex);
        const std::string times = request.get_param_value("times");
        spoiler.order(request.get_param_value("path"),
                      {request.get_param_value("kind"), body, times.empty() ? 1 : std::atoi(times.c_str())});
    };
    http.Post("/local/next", order);
    for (const auto& [path, log] :
         {std::pair{"/local/seen", &seen}, {"/local/done", &done}, {"/local/breaches", &breaches}})
        http.Post(path, [this, log = log](const httplib::Request&, httplib::Response& response) {
            const std::lock_guard lock(mutex);
            response.set_content(std::exchange(*log, {}), "text/plain");
        });
    http.Post("/local/forget", [this](const httplib::Request&, httplib::Response&) {
        const std::lock_guard lock(mutex);
        spoiler = {};
        seen.clear();
        done.clear();
        breaches.clear();
        chat = {};
        setClock(0);
        if (!options.world.empty()) return;
        worlds.clear();
        cookies.clear();
        World::common() = World("common");
    });
    http.Post("/local/habits", [this](const httplib::Request& request, httplib::Response&) {
        const std::lock_guard lock(mutex);
        spoiler.behave(request.body);
    });
    http.Post("/local/set", [this](const httplib::Request& request, httplib::Response& response) {
        visit(request, response, [&](World& world) { world.set(request.body); });
    });
    http.Post("/local/clock", [this](const httplib::Request& request, httplib::Response&) {
        const std::lock_guard lock(mutex);
        setClock(std::atof(request.body.c_str()));
    });
    http.Post("/local/common", [this](const httplib::Request& request, httplib::Response&) {
        const std::lock_guard lock(mutex);
        World::common().set(request.body);
    });
    http.Post("/local/begin", [this](const httplib::Request& request, httplib::Response& response) {
        visit(request, response, [&](World& world) { world = World(request.body); });
    });
    http.Get("/local/undrawn", [](const httplib::Request&, httplib::Response& response) {
        std::string missing;
        std::set<std::string> lands; // to save time, only one map of each land is checked
        for (const std::string& name : Tables::pictures()) try {
                if (name.starts_with("map/") && Pictures::has(name) &&
                    !lands.insert(name.substr(name.find('-'))).second)
                    continue;
                if (!Pictures::get(name + "_frame", "png")) missing += name + "\n";
            } catch (const std::exception& error) {
                missing += name + ": " + error.what() + "\n";
            }
        response.set_content(missing, "text/plain");
    });
}

Server::Server(const Options& options) : running_(*new Running(options))
{
    constexpr std::size_t most_connections = 100; // more than enough for the game and a browser

    Running& r = running_;
    Players::find = [&r](const World& asking, const std::string& name) { return r.findPlayer(asking, name); };
    r.addRoutes();
    r.http.set_keep_alive_max_count(1'000'000);
    r.http.set_keep_alive_timeout(60); // on a busy machine, a client can be silent for a while
    r.http.set_read_timeout(60);
    r.http.new_task_queue = [] { return new httplib::ThreadPool(most_connections); };
    r.http.set_tcp_nodelay(true);
    // The library's default options would let several servers share a port and its requests.
    r.http.set_socket_options([](int socket) {
        const int yes = 1;
        ::setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    r.port = options.port > 0 ? options.port : r.http.bind_to_any_port("127.0.0.1");
    if (options.port > 0 && !r.http.bind_to_port("127.0.0.1", options.port))
        throw std::runtime_error("port " + std::to_string(options.port) + " is taken");
    if (!options.world.empty()) r.resume();
    for (const Record& row : Tables::rows("device"))
        if (row.node().name() == std::string("client")) {
            row["chat_url"] = "http://" + r.address() + "/chat";
            row["cq_url"] = "http://" + r.address() + "/cq/";
        }
    for (const Record& clan : Tables::rows("clans"))
        if (const std::string portrait = clan["portrait"].text(); !portrait.empty())
            clan["address"] = "http://" + r.address() + "/resource/images/" + portrait + "_frame.jpg";
    std::thread([&r] { r.http.listen_after_bind(); }).detach();
}

int Server::port() const
{
    return running_.port;
}

void Server::finish()
{
    running_.mutex.lock();
}
