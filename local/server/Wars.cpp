#include "Wars.h"

#include <algorithm>
#include <functional>
#include <map>
#include <sstream>

#include "Armies.h"
#include "Gathering.h"
#include "Tables.h"
#include "conquest/WarUpdates.h"

using namespace conquest;
using Gathering::idOf, Gathering::seatsOf, Gathering::sideOf, Gathering::sidesOf;

namespace {

static_assert(Wars::players == seats);
constexpr int each = seats / teams;
constexpr double kept_for = 24 * 3600, ///< seconds from a war's start until it is deleted
    kept_for_absent = 60 * kept_for;   ///< seconds from start to deletion if a player hasn't received the prize yet

struct Running {
    War war;
    WarUpdates updates;
    std::size_t orders_read = 0; ///< how many characters of the war's text `orders` were already carried out
    /// The version of the war's state when a player last took the place of a simulated player. Clients with an older
    /// version get the list of players again.
    int seated = 0;
};

/// The wars in memory, by id. A war that isn't in memory is computed again from its saved orders.
std::map<int, Running> running;

int tickOf(const Record& war)
{
    return std::max(0, int(war["starts"].secondsSinceEnd() * ticks_a_second));
}

/// Returns the milliseconds since a countdown of the war ended, and at most those of a day. By then, the war is over,
/// and an int can hold only 24 days.
int millisecondsSince(const Record::Field& countdown)
{
    return int(std::min(countdown.secondsSinceEnd(), kept_for) * 1000);
}

void note(const Record& war, int tick, int seat, int number, const std::string& words)
{
    war["orders"] = war["orders"].text() + std::to_string(tick) + " " + std::to_string(seat) + " " +
                    std::to_string(number) + " " + words + ";";
}

/// Gives each participant of a war a seat. The order "come" means that a real player leads the heroes of a seat: at
/// first, these heroes wait for the player's orders.
void assignSeats(const Record& war)
{
    Gathering::assignTeams(war);
    for (const Record& place : seatsOf(war))
        if (place["player"] > 0) note(war, 0, place["seat"], 0, "come");
}

Running& play(const Record& war)
{
    if (war["is_dealt"] == 0) assignSeats(war);
    const std::string orders = war["orders"].text();
    auto known = running.find(war["id"]);
    // After a new game has begun, the war in memory can be a war of the previous game with the same id.
    if (known != running.end() && known->second.orders_read > orders.size()) {
        running.erase(known);
        known = running.end();
    }
    if (known == running.end()) {
        std::vector<std::vector<Soldier>> armies;
        for (const Record& place : seatsOf(war)) armies.push_back(Armies::read(place["army"].text()));
        const Land land(Tables::find("conquest", "id", war["land"])["plan"].text());
        // The war's first version number depends on the time, so that it is higher than all from an earlier run of the
        // server.
        const int version = millisecondsSince(war["gathers"]);
        known =
            running
                .emplace(war["id"], Running{War(land, armies, unsigned(war["seed"])), WarUpdates(version), 0, version})
                .first;
    }
    Running& now = known->second;
    std::istringstream lines(orders.substr(now.orders_read));
    for (std::string line; std::getline(lines, line, ';');) {
        std::istringstream words(line);
        int tick = 0, seat = 0, number = 0;
        std::string what;
        words >> tick >> seat >> number >> std::ws;
        std::getline(words, what);
        now.war.playTo(tick);
        now.war.order(seat, what, number);
    }
    now.orders_read = orders.size();
    now.war.playTo(tickOf(war));
    return now;
}

std::string command(const Record& war, int seat, const std::string& words, int number)
{
    Running& now = play(war);
    const std::string refused = now.war.order(seat, words, number);
    if (!refused.empty()) return refused;
    note(war, now.war.now(), seat, number, words);
    now.orders_read = war["orders"].text().size();
    return "";
}

int placeOf(const War& war, int team)
{
    int place = 1;
    for (int other = 0; other < teams; ++other) place += war.points(other) > war.points(team);
    return place;
}

Wars::Outcome outcomeOf(const Record& war, const Record& own)
{
    const War& ended = play(war).war;
    Wars::Outcome outcome;
    for (int team = 0; team < teams; ++team) outcome.places[team] = placeOf(ended, team);
    const auto best = std::ranges::max_element(ended.players(), {}, &Player::score);
    outcome.best = seatsOf(war)[best - ended.players().begin()]["name"].text();
    if (own["has_come"] > 0) outcome.own = outcome.places[own["seat"] / each];
    return outcome;
}

void writePlayers(const Record& record, const War& war, Reply::Element& element)
{
    std::size_t hero = 0;
    for (const Record& place : seatsOf(record)) {
        Reply::Element player = element.add("player");
        player.set("name", place["name"].text());
        std::string heroes;
        for (int i = 0; i < heroes_each; ++i) heroes += std::to_string(war.heroes()[hero++].own.id) + " ";
        player.set("heroes", heroes);
    }
}

/// Carries out a client's order. Returns the reason if the order is refused, otherwise an empty text.
std::string carryOut(const World& world, const Record& war, const std::string& words, int number)
{
    constexpr std::size_t longest = 40;
    const Record own = findIn(seatsOf(war), "player", idOf(world));
    const bool is_plain = std::ranges::all_of(words, [](unsigned char c) { return std::isalnum(c) || c == ' '; });
    const std::string verb = words.substr(0, words.find(' '));
    // Only the server gives the orders "seat" and "come".
    const bool is_for_players = !verb.empty() && verb != "seat" && verb != "come";
    if (!own || !is_plain || words.size() > longest || !is_for_players) return "unknown";
    return Wars::state(war) == Wars::State::Matched ? "waits" : command(war, own["seat"], words, number);
}

void remove(const Record& war)
{
    for (const Records& records : {sidesOf(war), seatsOf(war)})
        for (const Record& record : records) World::common().remove(record);
    running.erase(war["id"]);
    World::common().remove(war);
}

/// Whether the player, or the player's guild or clan, takes part in the war.
bool concerns(const World& world, const Record& war)
{
    const int side = sideOf(world, war["kind"]);
    return findIn(seatsOf(war), "player", idOf(world)) || (side > 0 && findIn(sidesOf(war), "id", side));
}

/// Whether there are players who have fought in the war, but haven't received the prize yet.
bool awaitsFighter(const Record& war)
{
    return std::ranges::any_of(seatsOf(war), [](const Record& place) {
        return place["player"] > 0 && place["has_come"] > 0 && place["paid"] == 0;
    });
}

Records arrived(const Record& war, Records all)
{
    const double since = std::max(0.0, Gathering::lasts + war["gathers"].secondsSinceEnd());
    std::erase_if(all, [&](const Record& one) { return one["comes"].real() > since; });
    return all;
}

} // namespace

Record Wars::of(const World& world, int kind)
{
    Record found;
    for (const Record& war : World::common().all("war"))
        if (war["kind"] == kind && concerns(world, war) && (!found || state(found) == State::Over)) found = war;
    return found;
}

Wars::State Wars::state(const Record& war)
{
    if (!war) return State::None;
    if (war["gathers"] > 0) return State::Gathering;
    if (war["starts"] > 0) return State::Matched;
    return tickOf(war) < war_ticks ? State::Running : State::Over;
}

void Wars::gather(World& world, int kind)
{
    Gathering::join(world, kind);
}

void Wars::leave(World& world, int kind)
{
    const Record war = of(world, kind);
    Gathering::leave(world, war);
    const Records all = seatsOf(war);
    if (std::ranges::none_of(all, [](const Record& one) { return one["player"] > 0; })) remove(war);
}

Records Wars::sides(const Record& war)
{
    return arrived(war, sidesOf(war));
}

Records Wars::seats(const Record& war)
{
    return arrived(war, seatsOf(war));
}

std::vector<std::string> Wars::simulatedFighters(int room)
{
    std::vector<std::string> names;
    for (const Record& place : seatsOf(World::common().find("war", "id", (room - 1) / teams)))
        if (place["player"] == 0 && place["seat"] / each == (room - 1) % teams) names.push_back(place["name"].text());
    return names;
}

bool Wars::enter(World& world, const Record& war)
{
    play(war); // assigns the seats if the war has no seats yet
    const Record side = findIn(sidesOf(war), "id", sideOf(world, war["kind"]));
    const Record own = findIn(seatsOf(war), "player", idOf(world));
    if (own && own["has_come"] == 0 && state(war) != State::Over) {
        own["has_come"] = 1;
        if (state(war) == State::Running) command(war, own["seat"], "come", 0);
    }
    if (own || war["kind"] == OfPlayers || !side || state(war) == State::Over) return false;
    for (const Record& place : seatsOf(war)) {
        if (place["player"] > 0 || place["seat"] / each != side["banner"]) continue;
        command(war, place["seat"], "seat " + Armies::of(world), 0);
        Gathering::seat(place, world);
        place["has_come"] = 1;
        Running& now = play(war);
        now.seated = now.updates.version() + 1;
        return true;
    }
    return false;
}

void Wars::write(const World& world, const Record& war, int since, Reply::Element answer)
{
    // The client assumes that it knows all changes up to `time`. So the time is read before the war is updated.
    const int time = millisecondsSince(war["starts"]);
    Running& now = play(war);
    now.updates.compare(now.war);
    Reply::Element element = answer.the("war");
    element.set("time", time);
    element.set("version", now.updates.version());
    const Record own = findIn(seatsOf(war), "player", idOf(world));
    if (own["has_come"] > 0 && now.war.isOver())
        element.set("prize", Tables::find("conquest", "place", placeOf(now.war, own["seat"] / each))["reward"].text());
    // A client that remembers an older war can send a version that this war hasn't reached. Such a client gets the
    // whole state.
    const bool is_new = since <= 0 || since > now.updates.version();
    element.set("news", now.updates.since(is_new ? 0 : since));
    if (is_new || since < now.seated) writePlayers(war, now.war, element);
    if (!is_new) return;
    for (const char* field : {"id", "kind", "land"}) element.set(field, war[field]);
    element.set("seat", own ? int(own["seat"]) : nobody);
    element.set("plan", Tables::find("conquest", "id", war["land"])["plan"].text());
    for (const Record& side : sidesOf(war)) element.add("side").set("name", side["name"].text());
}

std::string Wars::answer(World& world, const Query& query)
{
    const auto text = [&](const char* name) {
        const auto found = query.find(name);
        return found == query.end() ? "" : found->second;
    };
    Reply reply("en");
    const Record war = World::common().find("war", "id", std::atoi(text("war").c_str()));
    if (!war || !concerns(world, war) || state(war) == State::Gathering) {
        reply.refuse("invalid_access", Refusal().type);
        return reply.text();
    }
    const std::string order = text("order");
    const std::string refused = order.empty() ? "" : carryOut(world, war, order, std::atoi(text("n").c_str()));
    write(world, war, std::max(1, std::atoi(text("since").c_str())), reply.root());
    if (!refused.empty()) reply.root().set("refused", refused);
    return reply.text();
}

void Wars::settle(World& world, const std::function<void(const Record& war, const Outcome& outcome)>& pay)
{
    const int id = idOf(world);
    for (const Record& war : World::common().all("war")) {
        if (state(war) != State::Over) continue;
        const Record own = findIn(seatsOf(war), "player", id);
        const bool is_new = own ? own["paid"] == 0 : war["is_counted"] == 0 && concerns(world, war);
        if (is_new) pay(war, outcomeOf(war, own));
        if (own) own["paid"] = 1;
        if (war["starts"].secondsSinceEnd() > (awaitsFighter(war) ? kept_for_absent : kept_for)) remove(war);
    }
}
