#pragma once

#include <memory>

class CReward;

/// How a battle of the campaign, or a row of quick clears, ended.
struct StageResult {
    int section_id = 0, stage = 0; ///< of an advanced battle its mode
    int stars = 0;                 ///< 0: lost
    bool is_advanced = false, is_quick = false;
    bool has_cards = false;
    int exp = 0, gold = 0, medal = 0; ///< that it brought
    std::shared_ptr<CReward> reward;
};
