#pragma once

#include <memory>
#include <string>

#include "lib/Bean.h"

/// A floor of the dungeon.
struct DungeonModel : Bean<DungeonModel> {
    int category = 0, level = 0;
    int type = 0; ///< 2: an elite floor
    std::string name, detail;
    int gold = 0, exp = 0, medal = 0;
    std::string reward;
    int mob_id = 0, mob_power = 0;

    static constexpr auto nodes =
        fields<&DungeonModel::category, &DungeonModel::level, &DungeonModel::type, &DungeonModel::name,
               &DungeonModel::detail, &DungeonModel::gold, &DungeonModel::exp, &DungeonModel::medal,
               &DungeonModel::reward, &DungeonModel::mob_id, &DungeonModel::mob_power>();

    // For `DungeonScroll`, which shows the floors as a row of cards. The first and the last card show no floor, and are
    // marked by `start` and `end`
    int x = 0;
    bool start = false, end = false;
};

/// The player's attempts at a floor.
struct Dungeon : Bean<Dungeon> {
    int category = 0, level = 0, try_count = 0;
    int reward_chk = 0; ///< 0 until the player has won the floor's reward
    double penalty = 0;
    int clear_chk = 0, power = 0;

    static constexpr auto nodes = fields<&Dungeon::category, &Dungeon::level, &Dungeon::try_count, &Dungeon::reward_chk,
                                         &Dungeon::penalty, &Dungeon::clear_chk, &Dungeon::power>();

    std::shared_ptr<const DungeonModel> model() const;
    int getCurPowerRate() const;      ///< the guardian's remaining strength, in percent
    double getPenaltyPercent() const; ///< the strength that the guardian has lost, in percent
};
