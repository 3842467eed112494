#pragma once

#include <string_view>

// Constants shared by the server, which runs a war, and the module `conquest`, which displays it.

namespace conquest {

constexpr int teams = 3, seats = 9, heroes_each = 5, places = 19, nobody = -1;

constexpr double war_seconds = 600, ///< the length of a war
    last_minute = war_seconds - 60; ///< seconds from the start of a war until places bring twice the points
/// The server computes a war in steps, called ticks. A hero needs `road_ticks` to walk along a road.
constexpr int ticks_a_second = 2, war_ticks = int(war_seconds) * ticks_a_second, road_ticks = 16,
              back_after = 25 * ticks_a_second; ///< ticks until a fallen hero is back at the team's home

constexpr double secondsOf(int ticks)
{
    return double(ticks) / ticks_a_second;
}

enum class Kind { Home, Throne, Village, Tower, Shrine, Spring };
constexpr std::string_view letters = "H*vtfs"; ///< the letter for each `Kind` in the plan of a map

constexpr int worthOf(Kind kind) ///< returns the points that a place brings every five seconds
{
    return kind == Kind::Throne ? 5 : kind == Kind::Village || kind == Kind::Home ? 2 : 1;
}

constexpr const char* powers[] = {"lightning", "healing", "courage"};

} // namespace conquest
