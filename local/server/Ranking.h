#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "Reply.h"
#include "Rivals.h"
#include "World.h"

/// Who has how many points: the player among his rivals. Who has none takes no part.
class Ranking {
public:
    Ranking(const World& world, std::int64_t own, const std::function<std::int64_t(const Rival&)>& points);

    int rank() const; ///< the player's; 0 without points

    /// Of who has the most heroes of six and of five stars.
    static Ranking ofHeroes(const World& world);
    static std::int64_t starsOf(const World& world); ///< the player's points there, both counts in one number

    /// Adds the best as `battle_player` rows, with their points in that field.
    void tell(Reply::Element list, std::size_t most = 100, const char* field = "ladder") const;

private:
    struct Row {
        const Rival* rival; ///< null: the player
        std::int64_t points;
    };

    const World& world_;
    std::vector<Row> rows_; ///< the best first; the player before his equals
};
