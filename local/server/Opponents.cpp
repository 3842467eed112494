#include "Opponents.h"

#include <algorithm>
#include <cmath>
#include <iterator>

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

/// Whether the simulated player fits the label "stronger" or "weaker". Compares the squads' power, because this is the
/// number that players see.
bool fitsLabel(const Rival& rival, int kind, int own_power)
{
    constexpr int stronger = 1, weaker = 3;
    return kind == stronger ? rival.power > own_power : kind != weaker || rival.power < own_power;
}

/// Returns the simulated players of suitable strength who aren't offered yet. If there are none, returns the few whose
/// strength is nearest.
People whoFits(const World& world, int kind, const Squad& own)
{
    constexpr std::size_t few = 5;

    const Record rule = Leagues::rule("opponent", kind);
    const double strength = own.strength(), from = strength * rule["from"].real(), to = strength * rule["to"].real();
    const int power = own.power();
    const Records offered = world.all("opponent");
    People free;
    for (const Rival& rival : Rivals::all())
        if (!findIn(offered, "id", rival.id)) free.push_back(&rival);
    People labelled = free, fitting;
    std::erase_if(labelled, [=](const Rival* rival) { return !fitsLabel(*rival, kind, power); });
    if (labelled.empty()) { // for example, a stronger opponent is wanted, but nobody is stronger
        std::ranges::sort(free, {}, [=](const Rival* rival) { return std::abs(rival->power - power); });
        free.resize(std::min(few, free.size()));
        return free;
    }
    std::ranges::copy_if(labelled, std::back_inserter(fitting),
                         [=](const Rival* rival) { return from <= rival->strength && rival->strength <= to; });
    if (!fitting.empty()) return fitting;
    std::ranges::sort(labelled, {}, [=](const Rival* rival) { return std::abs(rival->strength - (from + to) / 2); });
    labelled.resize(std::min(few, labelled.size()));
    return labelled;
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
