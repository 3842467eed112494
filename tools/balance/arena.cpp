// build/balance arena: measures how players of the campaign do in the arena, and how deep they get in the dungeon.

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <map>

#include "Actions.h"
#include "Campaigner.h"
#include "Leagues.h"
#include "Tables.h"
#include "nameOf.h"
#include "squads/Fight.h"

namespace {

constexpr int kinds = 3, ///< number of opponents on each list: one stronger, one equal and one weaker
    lists = 100;         ///< number of lists of opponents to request

struct Tally {
    double won = 0, won_by_thought = 0, power = 0, points = 0;
};

/// Returns the squad that the player chooses against `other`. Prefers strong heroes, squads of a single race, and races
/// that beat the opponents' races. For example, Heaven beats Dark.
Squad lineUpFor(const World& world, const Squad& other)
{
    Squad own = Squads::of(world);
    const std::size_t size = own.fighters.size();
    own.fighters.clear();
    for (const Record& hero : world.all("hero")) own.fighters.push_back(Squads::fighter(world, hero));
    std::ranges::sort(own.fighters, std::greater(), &Fighter::power);
    std::map<std::string, int> company;
    for (std::size_t i = 0; i < size; ++i) ++company[own.fighters[i].race()];
    const auto worth = [&](const Fighter& fighter) {
        const std::string race = fighter.race();
        double strikes = company[race] > 1 ? Odds::more : 1;
        for (const Fighter& foe : other.fighters)
            if (Odds::beats(race, foe.race())) strikes += (Odds::more - 1) / double(other.fighters.size());
        return fighter.power() * std::sqrt(strikes);
    };
    std::ranges::sort(own.fighters, std::greater(), worth);
    own.fighters.resize(size);
    Squads::arrange(own.fighters);
    return own;
}

/// Requests many lists of opponents. Fights each opponent twice: with the strongest heroes, and with a squad chosen
/// against this opponent.
void fight(World& world, Tally (&tallies)[kinds])
{
    const Squad own = Squads::of(world);
    for (int list = 0; list < lists; ++list) {
        world.the("player")["listup_remain"] = 0;
        Actions::answer(world, "pvp/ranking/RefreshList", {});
        for (const Record& opponent : world.all("opponent")) {
            const Rival& rival = Rivals::find(opponent["id"]);
            Tally& tally = tallies[opponent["idx"] - 1];
            tally.won += Fight(own, rival.squad, unsigned(list)).won();
            tally.won_by_thought += Fight(lineUpFor(world, rival.squad), rival.squad, unsigned(list)).won();
            tally.power += double(rival.power) / own.power();
            tally.points += Leagues::points(world, rival);
        }
    }
}

/// Returns the deepest floor of the dungeon whose guardian has at most this power.
int floorOf(int power)
{
    int floor = 0;
    for (const Record& model : Tables::rows("DungeonModelList"))
        if (model["mob_power"] <= power) floor = model["level"];
    return floor;
}

} // namespace

void measureArena(const Journey& journey)
{
    constexpr int sections[] = {3, 5, 8, 12, 20, 32, 48, 64};

    std::printf(
        "THE ARENA for a careful player of the campaign, after different sections. For each kind of opponent: battles "
        "won with\nthe strongest heroes, battles won with heroes chosen for this opponent, the opponent's power "
        "relative to the\nplayer's, and the opponent's points. `floor` is the deepest floor of the dungeon that the "
        "player can win.\n\n"
        "after section          level  power floor | stronger opponent     | equal opponent        | weaker "
        "opponent\n");
    for (const int section : sections) {
        World world = gameAt(journey, section);
        Actions::answer(world, "pvp/squad/doAutoSquad", {});
        Tally tallies[kinds];
        fight(world, tallies);
        std::printf("%2d %-21s %2d %6d %5d", section, nameOf(Tables::find("SectionModelList", "id", section)).c_str(),
                    int(world.the("player")["level"]), Squads::of(world).power(), floorOf(Squads::of(world).power()));
        for (const Tally& tally : tallies)
            std::printf(" | %3.0f%% %3.0f%%  %.2f  %4.0f", 100 * tally.won / lists, 100 * tally.won_by_thought / lists,
                        tally.power / lists, tally.points / lists);
        std::printf("\n");
    }
}
