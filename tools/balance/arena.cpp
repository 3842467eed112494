// build/balance arena: how the campaign's player fares in the arena, and how deep he comes in the dungeon.

#include <cstdio>

#include "Actions.h"
#include "Campaigner.h"
#include "Leagues.h"
#include "Tables.h"
#include "Traveller.h"
#include "squads/Fight.h"

namespace {

constexpr int kinds = 3, lists = 100; ///< of opponents

struct Tally {
    double won = 0, power = 0, points = 0;
};

/// He asks for many lists, and fights against everybody on them.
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
            tally.power += double(rival.power) / own.power();
            tally.points += Leagues::points(world, rival);
        }
    }
}

/// How deep he comes in the dungeon: the last guardian who is no stronger.
int floorOf(int power)
{
    int floor = 0;
    for (const Record& model : Tables::rows("DungeonModelList"))
        if (model["mob_power"] <= power) floor = model["level"];
    return floor;
}

} // namespace

void measureArena(const std::vector<Traveller>& journey)
{
    constexpr int places[] = {3, 5, 8, 12, 20, 32, 48, 64}, battles_of_place = 20;

    std::printf(
        "after                 player  power floor | won against stronger ones, equals, weaker ones: with their power "
        "against his, and their points\n");
    for (const int place : places) {
        const auto battle = std::size_t(place * battles_of_place);
        if (battle >= journey.size()) break;
        World world = journey[battle].gameAt(place);
        world.the("player")["name"] = "Traveller";
        Actions::answer(world, "pvp/squad/doAutoSquad", {});
        Tally tallies[kinds];
        fight(world, tallies);
        const std::string name = Tables::find("SectionModelList", "id", place)["name"].text();
        std::printf("%2d %-21s %2d %6d %5d", place, name.substr(0, name.find(" |")).c_str(), journey[battle].level(),
                    Squads::of(world).power(), floorOf(Squads::of(world).power()));
        for (const Tally& tally : tallies)
            std::printf(" | %3.0f%%  %.2f  %4.0f", 100 * tally.won / lists, tally.power / lists, tally.points / lists);
        std::printf("\n");
    }
}
