#include "Clients.h"

#include <httplib.h>

#include <algorithm>
#include <cstring>
#include <filesystem>
#include <random>
#include <sstream>
#include <stdexcept>

#include "Games.h"
#include "Players.h"
#include "Spoiler.h"
#include "platform/Storage.h"

namespace {

constexpr const char* cookie = "world=";
constexpr const char* key_header = "Idempotency-Key"; ///< answers repeat this header, to show that it is supported

/// Keeps the answer to a request, in case the client loses it and sends the request again.
void keepAnswer(World& game, const std::string& request, const std::string& answer)
{
    constexpr std::size_t most = 20; // more than enough: a client only repeats its latest action

    const Records known = game.all("answered");
    if (known.size() >= most) game.remove(known.front());
    const Record answered = game.add("answered");
    answered["request"] = request;
    answered["answer"] = answer;
}

std::string makeId()
{
    std::ostringstream id;
    for (std::random_device random; id.tellp() < 32;) id << std::hex << random();
    return id.str();
}

} // namespace

Clients::Clients(const local::Server::Options& options) : options_(options), saved_game_(options.world)
{
    Players::find = [this](const World& asking, const std::string& name) -> World* {
        for (auto& [cookie, game] : games_)
            if (!name.empty() && &game != &asking && Players::isCalled(game, name)) return &game;
        return nullptr;
    };
}

void Clients::resume()
{
    if (options_.world.empty()) return;
    const std::filesystem::path& place = saved_game_.path();
    if (!saved_game_.lock()) {
        if (!options_.game.empty()) Games::find(place, options_.game); // lists the games if there is no such game
        throw std::runtime_error("the game in " + options_.world + " is being played already");
    }
    if (options_.shows_around && Games::numbers(place).empty()) Games::keep(place, begin("returning").text());
    World& game = games_.emplace("", begin(options_.account)).first->second;
    World::keepCommonIn(game);
    // A new game is saved immediately, so that a restarted server continues it, even after a crash.
    if (options_.shows_around && !std::filesystem::exists(place)) {
        Storage::write(place.filename(), game.text());
    } else if (options_.begins) {
        const int number = Games::keep(place, game.text());
        if (number == 0) throw std::runtime_error("the new game can't be saved; is the disk full?");
        Games::exchange(place, number);
    }
    if (!options_.game.empty()) Games::exchange(place, Games::find(place, options_.game));
    saved_game_.read(game);
}

void Clients::forget()
{
    if (!options_.world.empty()) return;
    games_.clear();
    cookies_.clear();
    World::common() = World("common");
}

std::string Clients::visit(const httplib::Request& request, httplib::Response& response, const Answer& answer,
                           Actions::Kind kind, const std::function<void(World&)>& prepare)
{
    World& game = gameOf(request, response);
    const std::string key = Spoiler::is("strict") ? "" : request.get_header_value(key_header);
    if (!key.empty()) response.set_header(key_header, key);
    if (const Record known = key.empty() ? Record() : game.find("answered", "request", key))
        return known["answer"].text();

    prepare(game);
    if (kind == Actions::Question) return answer(game);
    const std::string before = game.text(), common = World::common().text();
    std::string text = answer(game);
    if (game.text() == before && World::common().text() == common) return text;
    if (!key.empty()) keepAnswer(game, key, text);
    if (const char* reason = saved_game_.save(game, kind == Actions::DailyReward)) {
        game.resume(before);
        throw Refusal{reason};
    }
    return text;
}

/// Returns the game of the client that sends the request. Clients are identified by their cookie or, if the cookie is
/// lost, by the device id in the parameter `uid1`. A new client gets a new game.
World& Clients::gameOf(const httplib::Request& request, httplib::Response& response)
{
    if (!options_.world.empty()) return games_.at("");
    const std::string sent = request.get_header_value("Cookie");
    const std::size_t place = sent.find(cookie) + std::strlen(cookie);
    const std::string id =
        sent.find(cookie) == std::string::npos ? "" : sent.substr(place, sent.find(';', place) - place);
    std::string& known = cookies_[request.get_param_value("uid1")];
    if (const auto game = games_.find(id); game != games_.end()) {
        if (request.has_param("uid1")) known = id; // lets the device find its game again if the cookie is lost
        return game->second;
    }
    if (known.empty() || !request.has_param("uid1")) {
        known = makeId();
        games_.emplace(known, begin(options_.account));
    }
    response.set_header("Set-Cookie", cookie + known + "; Path=/");
    return games_.at(known);
}

World Clients::begin(const std::string& account) const
{
    World game(account);
    const Record player = game.the("player");
    int id = player["id"], number = int(games_.size()) + 1;
    for (const auto& [cookie, other] : games_) id = std::max(id, other.the("player")["id"] + 1);
    if (!options_.world.empty()) id = std::max(id, Games::lastPlayer(saved_game_.path()) + 1);
    // Each game needs an id of its own, by which clients store the player's receipts and unopened reward cards.
    player["id"] = id;
    for (const char* kind : {"player_mirrin", "player_cash_event"}) game.the(kind)["player_id"] = id;
    const std::string name = player["name"].text();
    if (number > 1 && !name.empty()) do
            player["name"] = name + std::to_string(number++);
        while (Players::isTaken(game, player["name"].text()));
    for (const std::string& change : options_.sets) game.set(change);
    return game;
}

void Clients::startSession(Sessions server, httplib::Response& response)
{
    if (!Spoiler::is("single")) return;
    const std::string cookie = (server == AtGame ? "game_session=" : "conquest_session=") + makeId();
    sessions_[server] = {cookie, secondsNow()};
    response.set_header("Set-Cookie", cookie + "; Path=/");
}

void Clients::needSession(Sessions server, const httplib::Request& request) const
{
    constexpr int expired = 4; // with this type, the client logs in and sends the request again

    const auto session = sessions_.find(server);
    if (!Spoiler::is("single") || session == sessions_.end()) return;
    const auto& [cookie, begun] = session->second;
    const bool is_over = Spoiler::is("brief") && secondsNow() > begun + Spoiler::number("brief");
    if (is_over || request.get_header_value("Cookie").find(cookie) == std::string::npos)
        throw Refusal{"invalid_session", expired};
}
