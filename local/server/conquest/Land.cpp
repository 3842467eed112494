#include "Land.h"

#include <algorithm>
#include <cstdlib>
#include <stdexcept>

namespace conquest {

namespace {

constexpr int rows[] = {3, 4, 5, 4, 3}, middle = 2;

bool isBeside(const Place& a, const Place& b)
{
    const int across = std::abs(a.x - b.x);
    return a.y == b.y ? across == 2 : std::abs(a.y - b.y) == 1 && across == 1;
}

/// If two ways are equally long, heroes take the left one. To compare the ways, this function returns how far `next` is
/// to the left of the straight line from `from` to `to`.
double leftness(const Place& from, const Place& next, const Place& to)
{
    constexpr double row_height = 1.732;
    return (next.x - from.x) * row_height * (to.y - from.y) - row_height * (next.y - from.y) * (to.x - from.x);
}

} // namespace

Land::Land(std::string plan)
{
    std::erase(plan, ' ');
    int team = 0;
    for (int row = 0; row < int(std::size(rows)); ++row)
        for (int column = 0; column < rows[row]; ++column) {
            const std::size_t kind = places_.size() < plan.size() ? letters.find(plan[places_.size()]) : plan.npos;
            if (kind == plan.npos) throw std::invalid_argument("no land looks like " + plan);
            places_.push_back({Kind(kind), -1, 2 * column + std::abs(middle - row), row, {}});
            if (Kind(kind) != Kind::Home) continue;
            places_.back().home = team;
            homes_.at(std::size_t(team++)) = int(places_.size()) - 1;
        }
    if (team != teams) throw std::invalid_argument("three teams need homes in " + plan);
    build();
    for (int from = 0; from < teams; ++from)
        for (int to = 0; to < places; ++to) findWays(from, to);
}

/// Connects neighbouring places by roads. The map is a hexagon, and each of its sides has three places: two corners and
/// one between them. The place between the corners has no road to the inside: heroes first have to walk to a corner.
void Land::build()
{
    constexpr std::size_t at_edge = 4, // the number of neighbours of a place between two corners of the map
        inside = 6;                    // the number of neighbours of an inner place
    std::vector<std::vector<int>> beside(places);
    for (int a = 0; a < places; ++a)
        for (int b = 0; b < places; ++b)
            if (isBeside(at(a), at(b))) beside[a].push_back(b);
    for (int a = 0; a < places; ++a)
        for (const int b : beside[a]) {
            const std::size_t from = beside[a].size(), to = beside[b].size();
            if (std::min(from, to) != at_edge || std::max(from, to) != inside) places_[a].roads.push_back(b);
        }
}

/// Finds the shortest ways from all places to one place. Repeats the search until no way gets shorter.
void Land::findWays(int team, int to)
{
    constexpr int detour = 3 * road_ticks, unknown = 1 << 20;
    auto& ways = ways_[team];
    for (int from = 0; from < places; ++from) ways[from][to] = {to, from == to ? 0 : unknown};
    for (bool is_shorter = true; is_shorter;) {
        is_shorter = false;
        for (int from = 0; from < places; ++from)
            for (const int next : at(from).roads) {
                const bool is_hostile = next != to && at(next).home >= 0 && at(next).home != team;
                const int ticks = way(team, next, to).ticks + road_ticks + (is_hostile ? detour : 0);
                Way& known = ways[from][to];
                const bool is_left = ticks == known.ticks && leftness(at(from), at(next), at(to)) >
                                                                 leftness(at(from), at(known.next), at(to)) + 0.1;
                if (from == to || (ticks >= known.ticks && !is_left)) continue;
                known = {next, ticks};
                is_shorter = true;
            }
    }
}

} // namespace conquest
