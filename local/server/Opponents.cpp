#include "Opponents.h"

#include <algorithm>

#include "Leagues.h"
#include "Rules.h"

namespace {

using People = std::vector<const Rival*>;

constexpr int kinds[] = {1, 2, 3};
/// A prime that is greater than the number of simulated players. So `id * 389 % ring` is different for each of them.
constexpr int ring = 997;

/// Returns the simulated player's place in the order in which players meet their opponents. Neighbours in this order
/// differ in strength.
int placeOf(const Rival& rival)
{
    return rival.id * 389 % ring;
}

/// Returns the simulated players whose squad has the power that the page promises for this kind of opponent, and who
/// aren't offered yet. If there are none, returns the next stronger or weaker player. Nobody replaces a missing equal
/// opponent.
People whoFits(const World& world, int kind, int power)
{
    constexpr int stronger = 1, weaker = 3;

    const Record rule = Leagues::rule("opponent", kind);
    const double from = power * rule["from"].real(), to = power * rule["to"].real();
    const Records offered = world.all("opponent");
    People fitting;
    const Rival *above = nullptr, *below = nullptr; // the nearest ones outside the limits
    for (const Rival& rival : Rivals::all()) {      // the strongest first
        if (findIn(offered, "id", rival.id)) continue;
        if (rival.power > to)
            above = &rival;
        else if (rival.power >= from)
            fitting.push_back(&rival);
        else if (!below)
            below = &rival;
    }
    if (fitting.empty() && kind == stronger && above) return {above};
    if (fitting.empty() && kind == weaker && below) return {below};
    return fitting;
}

Record opponentOf(World& world, int kind)
{
    Record opponent = world.find("opponent", "idx", kind);
    if (opponent) return opponent;
    opponent = world.add("opponent");
    opponent["idx"] = kind;
    opponent["place"] = Rules::random(ring);
    return opponent;
}

} // namespace

void Opponents::offer(World& world)
{
    const int power = Squads::of(world).power();
    for (const int kind : kinds) opponentOf(world, kind)["id"] = 0;
    for (const int kind : kinds) {
        const Record opponent = opponentOf(world, kind);
        const int place = opponent["place"];
        const auto turn = [=](const Rival* rival) { return (placeOf(*rival) - place + ring) % ring; };
        const People fitting = whoFits(world, kind, power);
        if (!fitting.empty()) opponent["id"] = std::ranges::min(fitting, {}, turn)->id;
    }
}

void Opponents::next(World& world, int kind)
{
    const Record opponent = opponentOf(world, kind);
    opponent["place"] = placeOf(Rivals::find(opponent["id"])) + 1;
}

void Opponents::write(const World& world, Reply::Element answer)
{
    Reply::Element list = answer.the("battle_player_list");
    for (const Record& opponent : world.all("opponent")) {
        if (opponent["id"] == 0) continue;
        const Rival& rival = Rivals::find(opponent["id"]);
        Reply::Element row = list.add("battle_player");
        rival.write(world, row);
        row.set("idx", opponent["idx"]);
        row.set("leader", rival.squad.leader().hero_id);
        row.set("power", rival.power);
        row.set("rank", Leagues::rank(world, rival));
        row.set("ladder", Leagues::points(world, rival));
    }
}
