#pragma once

#include <cstdint>
#include <memory>

#include "game/data/Battle.h"
#include "game/data/Gains.h"

/// The result of a battle, or of several quick clears, and what the player has gained. Shown by the result popups.
struct BattleResult {
    Battle battle;
    bool is_won = false;
    int gold = 0, exp = 0, medal = 0;
    std::shared_ptr<CReward> reward;

    // Only set for battles of the campaign
    int stars = 0;
    bool has_cards = false;
    std::int64_t event_points = 0;

    // Only set for battles that the server computes: arena, dungeon and raid
    bool is_replayed = false;                  ///< whether the answer contains a replay
    bool has_weakened = false;                 ///< whether the defeat has weakened the dungeon's guardian
    int level = 0;                             ///< the level that the player has just reached, or 0
    int ladder_point = 0,                      ///< arena points won or lost in the battle
        cur_ladder = 0;                        ///< arena points after the battle
    int org_rank = 0, cur_rank = 0;            ///< rank in the arena, before and after the battle
    int cur_league = 0;                        ///< the player's arena league after the battle
    std::int64_t damage = 0, total_damage = 0; ///< damage to the raids' bosses, in this battle and in this month

    /// Reads the result from the server's answer.
    static BattleResult read(const Battle& battle, const Element& answer, const Gains& gains);
};
