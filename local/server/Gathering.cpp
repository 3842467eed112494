#include "Gathering.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include <random>

#include "Armies.h"
#include "Calendar.h"
#include "Guilds.h"
#include "Rivals.h"
#include "Rules.h"
#include "Tables.h"
#include "Wars.h"

using namespace Gathering;
using conquest::teams, conquest::seats, conquest::nobody;

namespace {

constexpr int each = seats / teams; ///< the number of seats per team

/// A war starts 20 seconds after the last chance to join it. Within this time, all clients notice that it will start.
constexpr int starts_after = 20;

/// The player whom the simulated players of a war resemble.
struct Peer {
    explicit Peer(const World& world)
        : level(world.the("player")["level"]), might(std::max(1.0, Armies::might(Armies::of(world))))
    {
    }

    int level;
    double might; ///< the strength of the player's army; 1 without heroes
};

/// Gives the seat to a simulated player. The level tells other players how strong the army is, so it can differ from
/// the level that the simulated player has in the arena.
void giveSeat(const Record& place, const Rival& rival, const Peer& peer)
{
    const int highest = int(Tables::rows("PlayerLevelModelList").size());
    place["player"] = 0;
    place["rival"] = rival.id;
    place["name"] = rival.name;
    place["level"] = std::clamp(int(std::lround(peer.level * Armies::might(rival) / peer.might)), 1, highest);
    place["army"] = Armies::of(rival);
}

/// Returns the `count` simulated players whose strength is nearest to `might`. Skips those who already have a seat in
/// `taken`.
std::vector<const Rival*> nearest(std::vector<const Rival*> people, double might, std::size_t count,
                                  const Records& taken)
{
    std::erase_if(people, [&](const Rival* one) { return bool(findIn(taken, "rival", one->id)); });
    std::ranges::stable_sort(people, {}, [&](const Rival* one) { return std::abs(Armies::might(*one) - might); });
    people.resize(std::min(people.size(), count));
    return people;
}

/// Chooses one of the three simulated players whose strength is nearest to `might`. Returns null if all `people`
/// already have a seat in `taken`.
const Rival* choose(const std::vector<const Rival*>& people, double might, const Records& taken)
{
    constexpr std::size_t choice = 3;
    const auto fitting = nearest(people, might, choice, taken);
    return fitting.empty() ? nullptr : fitting[Rules::random(int(fitting.size()))];
}

std::vector<const Rival*> everybody()
{
    std::vector<const Rival*> all;
    for (const Rival& rival : Rivals::all()) all.push_back(&rival);
    return all;
}

/// Fills a team's seats with simulated players from `people`. If `people` are too few, other simulated players get the
/// remaining seats.
void fill(const Record& war, int team, const std::vector<const Rival*>& people, const Peer& peer)
{
    Records places = seatsOf(war);
    std::erase_if(places, [&](const Record& place) { return place["seat"] / each != team; });
    for (const Record& place : places) place["rival"] = 0;
    for (const Record& place : places) {
        const Rival* chosen = choose(people, peer.might, seatsOf(war));
        giveSeat(place, chosen ? *chosen : *choose(everybody(), peer.might, seatsOf(war)), peer);
    }
}

std::vector<const Rival*> membersOf(const std::string& guild)
{
    std::vector<const Rival*> members = everybody();
    std::erase_if(members, [&](const Rival* one) { return one->guild_name != guild; });
    return members;
}

std::vector<const Rival*> membersOfOwn(const World& world)
{
    std::vector<const Rival*> members;
    for (const Record& member : Guilds::members(world))
        if (!Guilds::isPlayer(member)) members.push_back(&Rivals::find(member["player_id"]));
    return members;
}

/// Lets a guild or clan take part as `side`.
void enlist(const Record& side, const Record& who)
{
    for (const char* field : {"id", "name", "grade"}) side[field] = who[field];
}

/// Replaces the guild `side` by another one that isn't in this war yet.
void inviteGuild(const Record& war, const Record& side, const Peer& peer)
{
    const Records taken = sidesOf(war);
    side["player"] = 0;
    Guilds::visitAll([&](Records guilds) {
        constexpr std::size_t choice = 6;
        const auto distance = [&](const Record& guild) {
            double sum = 0;
            for (const Rival* one : nearest(membersOf(guild["name"].text()), peer.might, each, {}))
                sum += std::abs(Armies::might(*one) - peer.might);
            return sum;
        };
        std::erase_if(guilds, [&](const Record& guild) {
            return guild["cur_member"] < each || findIn(taken, "id", guild["id"]);
        });
        std::ranges::stable_sort(guilds, {}, distance);
        enlist(side, guilds[Rules::random(int(std::min(choice, guilds.size())))]);
    });
    fill(war, side["banner"], membersOf(side["name"].text()), peer);
}

/// Returns the clans of one of today's matches in which the player's clan fights.
Records matchFor(const World& world)
{
    std::vector<Records> matches = matchesOfClans();
    std::erase_if(matches, [&](const Records& match) { return !findIn(match, "id", sideOf(world, Wars::OfClans)); });
    return matches.at(std::size_t(Rules::random(int(matches.size()))));
}

Record begin(const World& world, int kind)
{
    constexpr double between = 1.2, between_sides = 4;
    int last = 0;
    for (const Record& known : World::common().all("war")) last = std::max(last, int(known["id"]));
    const Records lands = [] {
        Records rows = Tables::rows("conquest");
        std::erase_if(rows, [](const Record& row) { return row["plan"].text().empty(); });
        return rows;
    }();
    const Record war = World::common().add("war");
    war["id"] = last + 1;
    war["kind"] = kind;
    war["land"] = lands[Rules::random(int(lands.size()))]["id"];
    war["seed"] = Rules::random(1'000'000);
    war["gathers"].countDown(lasts);
    war["starts"].countDown(lasts + starts_after);
    const Peer peer(world);
    const Records clans = kind == Wars::OfClans ? matchFor(world) : Records();
    const int first = Rules::random(teams); // the number of the team that arrives first
    for (int i = 0; i < seats; ++i) {
        const Record place = World::common().add("war_seat");
        place["war"] = war["id"];
        place["seat"] = i;
        place["comes"] = std::to_string((i + 1) * between);
    }
    for (int i = 0; i < teams; ++i) {
        const Record side = World::common().add("war_side");
        side["war"] = war["id"];
        side["banner"] = (first + i) % teams;
        side["comes"] = std::to_string(i * between_sides);
        if (kind == Wars::OfClans) enlist(side, clans[std::size_t(i)]);
        if (kind == Wars::OfGuilds)
            inviteGuild(war, side, peer);
        else
            fill(war, side["banner"], everybody(), peer);
    }
    return war;
}

/// Returns the simulated player or guild that would be the last to join the war. A real player or guild can take this
/// place. Returns an empty record if `waiting` contains only real ones.
Record lastOf(Records waiting)
{
    std::erase_if(waiting, [](const Record& one) { return one["player"] > 0; });
    const auto last = std::ranges::max_element(waiting, {}, [](const Record& one) { return one["comes"].real(); });
    return last == waiting.end() ? Record() : *last;
}

void takeSeat(const World& world, const Record& place)
{
    seat(place, world);
    place["army"] = Armies::of(world);
    place["comes"] = 0;
}

/// Replaces the guild or clan `side` by the player's own. In a guild war, the player also gets a seat. In a clan war,
/// the first players who enter the war get the seats.
void takeSide(const World& world, const Record& war, const Record& side, int kind)
{
    enlist(side, kind == Wars::OfGuilds ? Guilds::own(world) : Tables::find("clans", "id", sideOf(world, kind)));
    side["player"] = idOf(world);
    side["comes"] = 0;
    fill(war, side["banner"], kind == Wars::OfGuilds ? membersOfOwn(world) : everybody(), Peer(world));
    if (kind == Wars::OfGuilds) takeSeat(world, findIn(seatsOf(war), "seat", side["banner"] * each));
}

} // namespace

int Gathering::idOf(const World& world)
{
    return world.the("player")["id"];
}

int Gathering::sideOf(const World& world, int kind)
{
    if (kind == Wars::OfGuilds) return world.the("player")["guild_id"];
    return kind == Wars::OfClans ? int(Guilds::clanInWars(world)["id"]) : 0;
}

Records Gathering::sidesOf(const Record& war)
{
    Records sides = World::common().all("war_side");
    std::erase_if(sides, [&](const Record& side) { return !side["war"].is(war["id"]); });
    std::ranges::stable_sort(sides, {}, [](const Record& side) { return int(side["banner"]); });
    return sides;
}

Records Gathering::seatsOf(const Record& war)
{
    Records seats = World::common().all("war_seat");
    std::erase_if(seats, [&](const Record& seat) { return !seat["war"].is(war["id"]); });
    std::ranges::stable_sort(seats, {}, [](const Record& seat) { return int(seat["seat"]); });
    return seats;
}

std::vector<Records> Gathering::matchesOfClans()
{
    constexpr std::size_t matches[][teams] = {{0, 1, 2}, {3, 4, 5}, {0, 2, 4}, {1, 3, 5}}; // each clan fights twice

    Records clans = Tables::rows("clans");
    std::erase_if(clans, [](const Record& clan) { return clan["might"] == 0; });
    std::ranges::shuffle(clans, std::mt19937(unsigned(Calendar::today())));
    std::vector<Records> all;
    for (const auto& match : matches) {
        all.emplace_back();
        for (const std::size_t clan : match) all.back().push_back(clans.at(clan));
    }
    return all;
}

void Gathering::seat(const Record& place, const World& world)
{
    place["player"] = idOf(world);
    for (const char* field : {"name", "level"}) place[field] = world.the("player")[field];
}

void Gathering::join(const World& world, int kind)
{
    Record war;
    for (const Record& one : World::common().all("war"))
        if (one["kind"] == kind && one["gathers"] > 0 && lastOf(kind == Wars::OfPlayers ? seatsOf(one) : sidesOf(one)))
            war = one;
    // The day's matches decide which clans fight each other, so no other clan can join their war.
    if (!war || kind == Wars::OfClans) war = begin(world, kind);
    if (kind == Wars::OfPlayers) return takeSeat(world, lastOf(seatsOf(war)));
    const Record own = findIn(sidesOf(war), "id", sideOf(world, kind)); // the guild or clan may be in this war already
    takeSide(world, war, own ? own : lastOf(sidesOf(war)), kind);
}

void Gathering::leave(const World& world, const Record& war)
{
    const Peer peer(world);
    const Record own = findIn(seatsOf(war), "player", idOf(world));
    const Record side = findIn(sidesOf(war), "id", sideOf(world, war["kind"]));
    // Usually, the player's whole guild withdraws from the war, and another guild is invited. But if the player has
    // changed guilds since joining the war, only the player withdraws.
    if (war["kind"] == Wars::OfGuilds && side && (!own || own["seat"] / each == side["banner"]))
        inviteGuild(war, side, peer);
    else if (own)
        giveSeat(own, *choose(everybody(), peer.might, seatsOf(war)), peer);
}

/// In a war of players, assigns the participants to teams. Begins with the strongest participant, and gives each one a
/// seat in the weakest team that has room. The result depends only on the saved records, so that the war can be
/// replayed.
void Gathering::assignTeams(const Record& war)
{
    war["is_dealt"] = 1;
    if (war["kind"] != Wars::OfPlayers) return;
    Records people = seatsOf(war);
    std::ranges::stable_sort(people, std::greater(),
                             [](const Record& one) { return Armies::might(one["army"].text()); });
    std::array<double, teams> might{};
    std::array<int, teams> count{};
    const int first = war["seed"] % teams;
    for (const Record& one : people) {
        int weakest = nobody;
        for (int i = 0; i < teams; ++i) {
            const int team = (first + i) % teams;
            if (count[team] < each && (weakest == nobody || might[team] < might[weakest])) weakest = team;
        }
        one["seat"] = weakest * each + count[weakest]++;
        might[weakest] += Armies::might(one["army"].text());
    }
}
