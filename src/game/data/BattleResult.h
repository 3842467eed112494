#pragma once

#include <cstdint>
#include <memory>

#include "game/data/Battle.h"
#include "game/data/Gains.h"

/// How a battle ended, or a row of quick clears, and what it has brought. The result popups are opened with it.
struct BattleResult {
    Battle battle;
    bool is_won = false;
    int gold = 0, exp = 0, medal = 0;
    std::shared_ptr<CReward> reward;

    // Of the campaign
    int stars = 0;
    bool has_cards = false;
    std::int64_t event_points = 0;

    // Of battles that the server decides
    bool is_replayed = false;                  ///< there is something to see
    int ladder_point = 0, cur_ladder = 0;      ///< arena points won or lost, and after the battle
    int org_rank = 0, cur_rank = 0;            ///< in the arena, before and after
    int cur_league = 0;                        ///< after the battle; before it, it was the battle's place
    std::int64_t damage = 0, total_damage = 0; ///< to the raid's boss: in this battle, in the whole raid

    /// How the server has decided the battle.
    static BattleResult read(const Battle& battle, const Element& answer, const Gains& gains);
};
