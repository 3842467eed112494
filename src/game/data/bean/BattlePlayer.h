#pragma once

#include <cstdint>
#include <string>

#include "lib/Bean.h"

/// A row in a ranking or in a list of opponents. In guild rankings, it describes a guild.
struct BattlePlayer : Bean<BattlePlayer> {
    int id = 0;
    int leader = 0, ///< id of the hero who represents the squad
        power = 0;  ///< strength of the squad
    std::string name;
    int level = 0;
    std::string guild_name;
    int idx = 0; ///< an opponent's tier: 1 high, 2 middle, 3 low
    int rank = 0;
    std::int64_t ladder = 0; ///< the score in most rankings
    /// The score in the rankings of guilds and heroes. In the ranking of heroes, 4007000000 means 4 heroes with six
    /// stars and 7 heroes with five stars.
    double hero_ladder = 0;

    static constexpr auto nodes =
        fields<&BattlePlayer::id, &BattlePlayer::leader, &BattlePlayer::power, &BattlePlayer::name,
               &BattlePlayer::level, &BattlePlayer::guild_name, &BattlePlayer::idx, &BattlePlayer::rank,
               &BattlePlayer::ladder, &BattlePlayer::hero_ladder>();
};
