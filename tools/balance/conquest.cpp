// build/balance conquest: measures whether teams win equally often from each starting point of a land, and how much
// one player's strength matters.

#include "conquest/War.h"

#include <cstdio>

#include "Campaigner.h"
#include "Tables.h"

using namespace conquest;

namespace {

constexpr int wars = 600;

struct Tally {
    std::array<int, teams> won{}; ///< number of wars that each team has won
    int won_by_team = 0, won_by_leader = 0, close = 0, falls = 0;
};

/// Simulates many wars. In each war, one player is `strength` times as strong as the others. If `is_idle` is true, this
/// player moves no heroes.
Tally play(const std::string& plan, double strength, bool is_idle)
{
    constexpr int halfway = war_ticks / 2;
    constexpr double hair = 0.08;
    Tally tally;
    for (int seed = 0; seed < wars; ++seed) {
        const int other = seed % seats;
        std::vector<std::vector<Soldier>> armies(seats, std::vector<Soldier>(heroes_each, {101, 70, 560}));
        for (Soldier& soldier : armies[other]) soldier = {101, 70 * strength, 560 * strength};
        War war(Land(plan), armies, unsigned(seed));
        int leader = 0;
        while (!war.isOver()) {
            if (is_idle) war.order(other, "lead 0 1 2 3 4");
            war.playTo(war.now() + 1);
            if (war.now() == halfway) leader = war.winner();
        }
        const int winner = war.winner(), points = war.points(winner);
        ++tally.won[winner];
        tally.won_by_team += winner == war.players()[other].team;
        tally.won_by_leader += winner == leader;
        for (int team = 0; team < teams; ++team)
            tally.close += team != winner && war.points(team) > points * (1 - hair);
    }
    return tally;
}

int percent(int count)
{
    return 100 * count / wars;
}

} // namespace

void measureConquest()
{
    std::printf(
        "CONQUESTS: wars won from each of the three starting points, and wars won by the team that led at half-time. "
        "`close`\nis the number of other teams per 100 wars that came within 8%% of the winner's points. In the last "
        "rows, one of the\nnine players is different.\n\n"
        "land                       | starting point     | leader | close\n");
    const auto print = [](const char* name, const std::string& plan, double strength, bool is_idle) {
        const Tally tally = play(plan, strength, is_idle);
        std::printf("%-26s | %3d%%  %3d%%  %3d%%   | %5d%% | %5d", name, percent(tally.won[0]), percent(tally.won[1]),
                    percent(tally.won[2]), percent(tally.won_by_leader), percent(tally.close));
        if (strength != 1 || is_idle) std::printf(" | %d%% won by this player's team", percent(tally.won_by_team));
        std::printf("\n");
    };
    for (const Record& row : Tables::rows("conquest"))
        if (const std::string plan = row["plan"].text(); !plan.empty()) print(plan.c_str(), plan, 1, false);
    const std::string plan = Tables::find("conquest", "id", 1)["plan"].text();
    print("one player twice as strong", plan, 2, false);
    print("one player half as strong", plan, 0.5, false);
    print("one player does nothing", plan, 1, true);
}
