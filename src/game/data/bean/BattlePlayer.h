#pragma once

#include <cstdint>
#include <string>

#include "lib/Bean.h"

/// A row of any ranking or list of opponents. In guild rankings it is a guild.
struct BattlePlayer : Bean<BattlePlayer> {
    int id = 0;
    int leader = 0, power = 0; ///< hero model of the squad's first, and the squad's strength
    std::string name;
    int level = 0;
    std::string guild_name;
    int idx = 0; ///< an opponent's tier: 1 high, 2 middle, 3 low
    int rank = 0;
    std::int64_t ladder = 0; ///< the list's score
    double hero_ladder = 0;  ///< a score with a fraction, or two counts in one number

    static constexpr auto nodes =
        fields<&BattlePlayer::id, &BattlePlayer::leader, &BattlePlayer::power, &BattlePlayer::name,
               &BattlePlayer::level, &BattlePlayer::guild_name, &BattlePlayer::idx, &BattlePlayer::rank,
               &BattlePlayer::ladder, &BattlePlayer::hero_ladder>();
};
