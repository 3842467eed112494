#pragma once

#include <array>
#include <string>
#include <vector>

#include "Terms.h"

namespace conquest {

/// A place on the map.
struct Place {
    Kind kind;
    int home = -1; ///< the number of the team that starts here, or -1
    int x, y;      ///< `x`: neighbours in the same row are 2 apart; `y`: the row
    std::vector<int> roads;

    int worth() const { return worthOf(kind); }
    bool heals() const { return kind == Kind::Home || kind == Kind::Spring; }
};

/// The map of a war between three teams: places in rows of 3, 4, 5, 4 and 3, and the roads between them.
class Land {
public:
    /// `plan` contains a letter for each place, row by row, such as "H" for a team's home. The map should look the same
    /// from each home, to be fair.
    explicit Land(std::string plan);

    const Place& at(int place) const { return places_[place]; }
    int homeOf(int team) const { return homes_[team]; }

    /// Returns the next place on a team's shortest way between two places. Heroes avoid the homes of other teams: a way
    /// through such a home counts as three roads longer.
    int next(int team, int from, int to) const { return way(team, from, to).next; }
    /// Returns how many ticks the team's heroes need from one place to another.
    int ticks(int team, int from, int to) const { return way(team, from, to).ticks; }

private:
    struct Way {
        int next = -1, ticks = 0;
    };

    const Way& way(int team, int from, int to) const { return ways_[team][from][to]; }
    void build();
    void findWays(int team, int to);

    std::vector<Place> places_;
    std::array<int, teams> homes_{};
    std::array<std::array<std::array<Way, places>, places>, teams> ways_;
};

} // namespace conquest
