#include "Opponents.h"

#include <cmath>

#include "Leagues.h"
#include "Rules.h"

namespace {

/// Somebody of that strength who isn't on offer yet; the nearest one when there is none.
const Rival& findOpponent(const World& world, int kind, int power)
{
    const Record rule = Leagues::rule("opponent", kind);
    const double from = power * rule["from"].real(), to = power * rule["to"].real();
    std::vector<const Rival*> fitting;
    const Rival* nearest = nullptr;
    const auto distance = [&](const Rival& rival) { return std::abs(rival.power - (from + to) / 2); };
    for (const Rival& rival : Rivals::all()) {
        if (world.find("opponent", "id", rival.id)) continue;
        if (from <= rival.power && rival.power <= to) fitting.push_back(&rival);
        if (!nearest || distance(rival) < distance(*nearest)) nearest = &rival;
    }
    return fitting.empty() ? *nearest : *fitting[std::size_t(Rules::random(int(fitting.size())))];
}

} // namespace

void Opponents::offer(World& world)
{
    const int power = Squads::of(world).power();
    for (const int kind : {1, 2, 3}) {
        const Record known = world.find("opponent", "idx", kind);
        if (!known || std::abs(known["fits"] - power) > power / 10) replace(world, kind);
    }
}

void Opponents::replace(World& world, int kind)
{
    const int power = Squads::of(world).power();
    Record opponent = world.find("opponent", "idx", kind);
    if (!opponent) opponent = world.add("opponent");
    opponent["idx"] = kind;
    opponent["fits"] = power;
    opponent["id"] = findOpponent(world, kind, power).id;
}

void Opponents::tell(const World& world, Reply::Element answer)
{
    Reply::Element list = answer.the("battle_player_list");
    for (const Record& opponent : world.all("opponent")) {
        const Rival& rival = Rivals::find(opponent["id"]);
        Reply::Element row = list.add("battle_player");
        rival.tell(world, row);
        row.set("idx", opponent["idx"]);
        row.set("leader", rival.squad.fighters.front().hero_id);
        row.set("power", rival.power);
        row.set("rank", Leagues::rank(world, rival));
    }
}
