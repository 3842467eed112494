#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "Reply.h"
#include "Rivals.h"
#include "World.h"

/// A ranking of the player and the rivals by points. Only those with points are in the list.
class Ranking {
public:
    Ranking(const World& world, std::int64_t own, const std::function<std::int64_t(const Rival&)>& points);

    int rank() const; ///< the player's rank; 0 without points

    /// Ranks by the number of heroes with six stars, then by those with five.
    static Ranking ofHeroes(const World& world);
    static std::int64_t starsOf(const World& world); ///< the player's points in `ofHeroes()`: both counts in one number

    /// Adds the best as `battle_player` elements, with their points in `field`.
    void tell(Reply::Element list, std::size_t most = 100, const char* field = "ladder") const;

private:
    struct Row {
        const Rival* rival; ///< null: the player
        std::int64_t points;
    };

    const World& world_;
    std::vector<Row> rows_; ///< the best first; rivals come before a player with the same points
};
