/*
 * Turns the rules of the dungeon into a list of floors and records how far the player has come on
 * them. add() builds the list, and the other functions look floors up in it by number. attempts()
 * creates a floor's record when it is first needed, and end() writes the result of a battle into
 * it. The guardian's power in that record is derived from the list and the penalty, so both
 * functions compute it anew.
 */
#include "Depths.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <sstream>

#include "Tables.h"

namespace {

constexpr int floors_of_depth = 10, usual_floor = 1, special_floor = 2;

std::vector<std::string> wordsOf(const Record::Field& field)
{
    std::istringstream words(field.text());
    return {std::istream_iterator<std::string>(words), {}};
}

// Keeps the order of the rows. Callers that use front() rely on at least one row of this kind.
Records of(const Records& rules, const std::string& kind)
{
    Records rows = rules;
    std::erase_if(rows, [&](const Record& row) { return row.node().name() != kind; });
    return rows;
}

Record power()
{
    return of(Tables::rows("dungeon"), "power").front();
}

// Starts from the model's power, so repeated calls don't weaken the guardian twice: 1000 with a
// penalty of 0.15 is 850 each time.
void setPower(const Record& attempts, const Record& model)
{
    attempts["power"] = int(std::lround(model["mob_power"] * (1 - attempts["penalty"].real())));
}

/// Returns the deepest floor that a simulated player has cleared. Even simulated players of equal power reach different
/// floors.
int clearedBy(const Rival& rival)
{
    // The factor takes seven values from 0.82 to 1. With id 9 and power 1000, 9 % 7 is 2, and the
    // reach is 880.
    const double reach = rival.power * (0.82 + rival.id % 7 * 0.03);
    int floor = 0;
    for (const Record& model : Tables::rows("DungeonModelList"))
        if (model["mob_power"] <= reach) floor = model["level"];
    return floor;
}

} // namespace

void Depths::add(const Records& rules, pugi::xml_node floors)
{
    const Record power = of(rules, "power").front();
    const Records usual = of(rules, "usual");
    const std::vector<std::string> first = wordsOf(of(rules, "first").front()["one_of"]);
    double strength = power["first"];
    int level = 0;
    for (const Record& depth : of(rules, "depth"))
        for (const std::string& guardian : wordsOf(depth["guardians"])) {
            const Record floor(floors.append_child("dungeon_model"));
            const Record brings = usual[std::size_t(level) % usual.size()];
            // `brings` needs the level before this increment, counted from 0. From here on, it is
            // the floor's number.
            const bool is_special = ++level % floors_of_depth == 0;
            floor["category"] = 1;
            floor["level"] = level;
            floor["type"] = is_special ? special_floor : usual_floor;
            for (const char* text : {"name", "detail"}) floor[text] = depth[text];
            for (const char* amount : {"gold", "exp", "medal"})
                if (brings[amount] > 0) floor[amount] = int(brings[amount] + brings["more"].real() * (level - 1));
            floor["reward"] = is_special ? depth["prize"].text() : first[std::size_t(level - 1) % first.size()];
            floor["mob_id"] = guardian;
            // This factor stays in `strength`, so later floors build on it. Rounding affects just
            // the stored power and doesn't add up.
            if (is_special) strength *= power["special"].real();
            floor["mob_power"] = int(std::lround(strength));
            strength *= power["grows"].real();
        }
}

Record Depths::model(int floor)
{
    return Tables::find("DungeonModelList", "level", floor);
}

Record Depths::attempts(World& world, int floor)
{
    Record attempts = world.find("dungeon", "level", floor);
    if (!attempts) {
        attempts = world.add("dungeon");
        attempts["category"] = 1;
        attempts["level"] = floor;
        for (const char* none : {"try_count", "reward_chk", "penalty", "clear_chk"}) attempts[none] = 0;
    }
    setPower(attempts, model(floor));
    return attempts;
}

int Depths::cleared(const World& world)
{
    return world.the("dungeon_player")["last"];
}

std::string Depths::place(int floor)
{
    // Floor 10 still gives "depth-1", and floor 11 gives "depth-2".
    return "depth-" + std::to_string((floor - 1) / floors_of_depth + 1);
}

Record Depths::usual(int floor)
{
    const Records usual = of(Tables::rows("dungeon"), "usual");
    // Must choose the same row as add(), so that the rewards match the list.
    return usual[std::size_t(floor - 1) % usual.size()];
}

void Depths::end(World& world, int floor, bool won)
{
    const Record here = attempts(world, floor), rules = power(), player = world.the("dungeon_player");
    here["try_count"] += 1;
    if (won) {
        here["clear_chk"] = here["reward_chk"] = 1;
        // Winning floor 3 again after floor 12 leaves 12.
        player["last"] = std::max(int(player["last"]), floor);
        return;
    }
    const double eased = std::min(rules["most"].real(), here["penalty"].real() + rules["eases"].real());
    // std::to_string() rounds to six decimals before the cut: 0.15 becomes "0.150000", then
    // "0.15". Finer steps than hundredths are lost.
    here["penalty"] = std::to_string(eased).substr(0, 4);
    setPower(here, model(floor));
}

Ranking Depths::ranking(const World& world)
{
    return {world, cleared(world), clearedBy};
}
