#include "Opponents.h"

#include <algorithm>
#include <cmath>

#include "Leagues.h"
#include "Rules.h"

namespace {

using People = std::vector<const Rival*>;

constexpr int kinds[] = {1, 2, 3};
constexpr int ring = 997; ///< a prime: more places than people

/// All stand in a ring, and neighbours there are of any strength. Each kind of opponent has come to a place of it.
int placeOf(const Rival& rival)
{
    return rival.id * 389 % ring;
}

/// Who isn't on offer yet, and when nobody is so strong those who come nearest. Players see the power without the
/// line-up: who is called stronger has more of it, too.
People whoFits(const World& world, int kind, const Squad& own)
{
    constexpr int stronger = 1;
    constexpr std::size_t few = 5;

    const Record rule = Leagues::rule("opponent", kind);
    const double strength = own.strength(), from = strength * rule["from"].real(), to = strength * rule["to"].real();
    const int least_power = kind == stronger ? own.power() : 0;
    People free, fitting;
    for (const Rival& rival : Rivals::all()) {
        if (world.find("opponent", "id", rival.id)) continue;
        free.push_back(&rival);
        if (from <= rival.strength && rival.strength <= to && rival.power > least_power) fitting.push_back(&rival);
    }
    if (!fitting.empty()) return fitting;
    std::ranges::sort(free, {}, [=](const Rival* rival) { return std::abs(rival->strength - (from + to) / 2); });
    free.resize(few);
    return free;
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
    const Squad own = Squads::of(world);
    for (const int kind : kinds) opponentOf(world, kind)["id"] = 0;
    for (const int kind : kinds) {
        const Record opponent = opponentOf(world, kind);
        const int place = opponent["place"];
        const auto turn = [=](const Rival* rival) { return (placeOf(*rival) - place + ring) % ring; };
        opponent["id"] = std::ranges::min(whoFits(world, kind, own), {}, turn)->id;
    }
}

void Opponents::next(World& world, int kind)
{
    const Record opponent = opponentOf(world, kind);
    opponent["place"] = placeOf(Rivals::find(opponent["id"])) + 1;
}

void Opponents::tell(const World& world, Reply::Element answer)
{
    Reply::Element list = answer.the("battle_player_list");
    for (const Record& opponent : world.all("opponent")) {
        const Rival& rival = Rivals::find(opponent["id"]);
        Reply::Element row = list.add("battle_player");
        rival.tell(world, row);
        row.set("idx", opponent["idx"]);
        row.set("leader", rival.squad.leader().hero_id);
        row.set("power", rival.power);
        row.set("rank", Leagues::rank(world, rival));
        row.set("ladder", Leagues::points(world, rival));
    }
}
