/*
 * Keeps the client's copy of a war up to date from the server's XML. A complete state resets
 * everything, reads what stays fixed during the war (land, seat, plan, names of the sides) and
 * then goes through the same reading step as a later change. That step updates version, time,
 * prize and players, and applies the news line by line. Values used as indices are checked or
 * clamped here, so that other code can use them directly. The ranking functions work out their
 * results from the points on each call.
 */
#include "State.h"

#include <algorithm>
#include <numeric>
#include <sstream>

#include "game/data/HeroData.h"

namespace cq {

void State::begin(const Element& war)
{
    *this = State();
    // The assignment above has reset every field, so whatever the server leaves out has its
    // default value and nothing remains of an earlier war.
    id = war.integer("id");
    land = std::clamp(war.integer("land"), 1, 4);
    seat = std::clamp(war.integer("seat"), nobody, seats - 1);
    readPlan(war.text("plan"));
    const auto names = war.children("side");
    for (std::size_t i = 0; i < std::min(names.size(), sides.size()); ++i) sides[i].name = names[i].text("name");
    read(war);
}

/// Reads the kinds of the places, one letter each. Invalid letters become villages.
void State::readPlan(std::string plan)
{
    // Indexed by `Kind`, so the entries must stay in the order of that enumeration.
    constexpr int drawn[] = {teams, 1, 6, 3, 3, 3}; // how many different drawings each kind of place has
    std::erase(plan, ' ');
    int count[std::size(drawn)] = {};
    for (std::size_t i = 0; i < std::min(plan.size(), land_places.size()); ++i) {
        const std::size_t letter = letters.find(plan[i]);
        Place& place = land_places[i];
        if (letter != letters.npos) place.kind = Kind(letter);
        // A kind with 3 drawings gets the numbers 1, 2, 3, 1 and so on. Homes start with 0 because
        // their number is also used as the index of a team.
        const auto kind = std::size_t(place.kind);
        // Use the drawings of each kind in turn. Their numbers begin with 1, but those of homes with 0.
        place.number = count[kind]++ % drawn[kind] + (place.kind != Kind::Home);
    }
}

void State::read(const Element& war)
{
    version = war.integer("version");
    time = war.integer("time") / 1000.0;
    prize = war.text("prize");
    readPlayers(war);
    std::istringstream lines(war.text("news"));
    for (std::string line; std::getline(lines, line);) readLine(line);
}

/// Reads the players' names and heroes. The server sends them again after a player has joined the war.
void State::readPlayers(const Element& war)
{
    const auto rows = war.children("player");
    for (std::size_t i = 0; i < std::min(rows.size(), players.size()); ++i) {
        players[i].name = rows[i].text("name");
        std::istringstream ids(rows[i].text("heroes"));
        int id = 0;
        // Each player owns a block of `heroes_each` entries; a shorter list leaves the end of the
        // block as it was. A model is looked up only if the id has changed, since the rows may
        // come again during the war.
        for (std::size_t hero = i * heroes_each; hero < (i + 1) * heroes_each && ids >> id; ++hero)
            if (auto& model = heroes[hero].model; !model || model->id != id) model = HeroData::getModel(id);
    }
}

/// Reads a line such as "b0 120 15": a kind of record, its number, and the new values. The server's WarUpdates.h
/// describes them.
void State::readLine(const std::string& line)
{
    constexpr std::size_t most = 8;
    char kind = 0;
    std::size_t who = 0, count = 0;
    std::array<int, most> is{};
    std::istringstream words(line);
    // No space is needed between the letter and the number: "b0 120 15" gives kind 'b', who 0 and
    // two values. If the number can't be read, the stream stays failed, `count` remains 0 and no
    // branch below matches.
    words >> kind >> who;
    while (count < most && words >> is[count]) ++count;
    const auto isPlace = [](int place) { return place >= nobody && place < places; };
    const auto isTeam = [](int team) { return team >= nobody && team < teams; };
    if (kind == 'b' && who < sides.size() && count == 2) {
        sides[who].points = is[0];
        sides[who].gain = is[1];
    } else if (kind == 'p' && who < land_places.size() && count == 4 && isTeam(is[0]) && isTeam(is[1])) {
        Place& place = land_places[who];
        place.team = is[0];
        place.taker = is[1];
        place.taken = std::clamp(is[2], 0, 100);
        place.target = is[3] >= 0 && is[3] < int(heroes.size()) ? is[3] : nobody;
    } else if (kind == 'c' && who < land_places.size() && count == 3) {
        land_places[who].power = is[0];
        land_places[who].power_at = is[1];
        land_places[who].power_by = std::clamp(is[2], nobody, seats - 1);
    } else if (kind == 'h' && who < heroes.size() && count == 8 && isPlace(is[1]) && isPlace(is[2]) && isPlace(is[4])) {
        Hero& hero = heroes[who];
        hero.health = std::clamp(is[0], 0, 100);
        // A hero's place and goal are used as indices, so `nobody` becomes place 0. `next` keeps
        // `nobody`, which means that the hero isn't walking.
        hero.place = std::max(0, is[1]);
        hero.next = is[2];
        hero.since = is[3];
        hero.goal = std::max(0, is[4]);
        hero.brave_until = is[5];
        hero.safe_until = is[6];
        hero.led_until = is[7];
    } else if (kind == 's' && who < players.size() && count == 4) {
        players[who].power_ready = is[0];
        players[who].score = is[1];
        players[who].taken = is[2];
        players[who].felled = is[3];
    }
}

std::vector<int> State::ranking() const
{
    std::vector<int> order(teams);
    std::iota(order.begin(), order.end(), 0);
    // The sort is stable, so teams with equal points stay in the order of their numbers.
    std::ranges::stable_sort(order, std::greater(), [this](int team) { return sides[team].points; });
    return order;
}

int State::placeOf(int team) const
{
    const int points = sides[team].points;
    // Counts the teams that are strictly ahead: 50, 50 and 30 points give the ranks 0, 0 and 2.
    return int(std::ranges::count_if(sides, [points](const Team& other) { return other.points > points; }));
}

int State::leader() const
{
    const std::vector<int> order = ranking();
    // If the second team in the order also has rank 0, the lead is shared. This needs at least two
    // teams.
    return placeOf(order[1]) > 0 ? order[0] : nobody;
}

} // namespace cq
