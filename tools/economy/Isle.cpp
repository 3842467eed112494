/*
 * Prints a row for each event in the simulated calendar, with points and rank by day, and uses the
 * reward tables to value the final rank. Tables must be loaded before.
 */
#include "Isle.h"

#include <cstdio>

#include "Events.h"
#include "Tables.h"
#include "Worth.h"

void printIsle(const Traveller& player)
{
    const Record event = Tables::find("event", "type", 1);
    const std::size_t days = std::size_t(int(event["days"])), turn = days + std::size_t(int(event["rest_days"]));
    std::printf(
        "\nLANTERN ISLE, the event: points and rank at the end of each day, then the final rank, the value of its "
        "reward in\ngold coins, and the reward\n\n");
    // Needs one day more than the event lasts, because the final rank is read from the day after
    // it. With 5 event days and 2 rest days, rows start at days 1 and 8, and the first takes its
    // final rank from day 6.
    for (std::size_t first = 0; first + days < player.calendar().size(); first += turn) {
        std::printf("  from day %2zu, level %2d ", first + 1, player.calendar()[first].level);
        for (std::size_t day = first; day < first + days; ++day)
            std::printf("%8d %4d", player.calendar()[day].event_points, player.calendar()[day].event_rank);
        const int rank = player.calendar()[first + days].event_rank;
        const std::string reward = Events::rewardOf(rank)["reward"].text();
        std::printf("  %6d  %4.0f: %s\n", rank, Worth::of(reward), reward.c_str());
    }
}
