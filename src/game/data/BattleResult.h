#pragma once

#include <cstdint>
#include <memory>

class CReward;
class Element;

/// What the battle that is replayed has brought: its answer fills it, the result popups at the replay's end show it.
struct BattleResult {
    std::int64_t gold = 0, exp = 0, medal = 0;
    std::int64_t damage = 0, total_damage = 0; ///< of a boss raid
    int ladder_point = 0, cur_ladder = 0;      ///< arena points won or lost, and after the battle
    int org_rank = 0, cur_rank = 0;            ///< in the arena, before and after
    std::shared_ptr<CReward> reward;           ///< null without one

    static BattleResult last;

    /// Takes what all battles bring; the amounts stand in `amounts`, which is the answer itself or a part of it.
    static void read(const Element& answer, const Element& amounts);
};
