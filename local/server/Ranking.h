#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "Reply.h"
#include "Rivals.h"
#include "World.h"

/// A ranking of the player and the simulated players by points. Players without points aren't in the list.
class Ranking {
public:
    Ranking(const World& world, std::int64_t own, const std::function<std::int64_t(const Rival&)>& points);

    int rank() const; ///< returns the player's rank; 0 without points

    /// Returns the ranking by the number of heroes with six stars. If players have equally many, heroes with five stars
    /// decide.
    static Ranking ofHeroes(const World& world);
    static std::int64_t starsOf(const World& world); ///< returns the player's points in `ofHeroes()`

    /// Adds the best players as `battle_player` elements, with their points in `field`. Adds at most `most` players.
    void write(Reply::Element list, std::size_t most = 100, const char* field = "ladder") const;

private:
    struct Row {
        const Rival* rival; ///< null for the player
        std::int64_t points;
    };

    const World& world_;
    std::vector<Row> rows_; ///< the best first; simulated players come before a player with the same points
};
