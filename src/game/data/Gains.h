#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "game/data/CReward.h"

/// The gains of the player from an action.
struct Gains {
    std::shared_ptr<CReward> reward = std::make_shared<CReward>(); ///< equipment, heroes, items and runes
    std::vector<std::shared_ptr<RewardObject>> amounts;            ///< silver, experience and the like
    int level = 0;                                                 ///< the level that the player has just reached, or 0

    std::shared_ptr<CReward> all() const; ///< `reward`, then `amounts`
};

/// Options of `GameData::update()`, which stores an answer of the server. The lists contain names of XML elements in
/// this answer, such as "hero_list".
struct UpdateOptions {
    using Names = std::vector<std::string_view>;

    Names replaces;            ///< complete lists: the client removes stored records that aren't in these lists
    Names removes;             ///< lists of records that the player has lost
    Names only;                ///< if set, only these elements and `player` are stored
    bool checks_quests = true; ///< whether to check quest conditions afterwards
};
