#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "game/data/CReward.h"

/// What an answer has brought to the player.
struct Gains {
    std::shared_ptr<CReward> reward = std::make_shared<CReward>(); ///< equipment, heroes, items and runes
    std::vector<std::shared_ptr<RewardObject>> amounts; ///< of the same reward: silver, experience and the like
    int level = 0;                                      ///< that he has just reached, or 0

    std::shared_ptr<CReward> all() const; ///< things, then amounts
};

/// How an answer is read that isn't just news. The names are those of its elements.
struct Reading {
    using Names = std::vector<std::string_view>;

    Names replaces;            ///< it holds all of these there are: what it lacks is gone
    Names removes;             ///< the player has these no more
    Names only;                ///< everything else in it isn't the player's
    bool checks_quests = true; ///< the player's new state may fulfil their goals
};
