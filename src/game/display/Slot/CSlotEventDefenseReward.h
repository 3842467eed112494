#pragma once

#include <functional>
#include <memory>

#include "game/data/model/RankTier.h"
#include "platform/Classes.h"
#include "platform/TextField.h"

/// The reward for a range of ranks. The player's own range is highlighted.
class CSlotEventDefenseReward : public Clip {
public:
    explicit CSlotEventDefenseReward(const ArtNode& art);

    /// Returns the animation frame that shows a reward's box. `league` is the number of the arena's league that gives
    /// the reward, or 0 for other rewards.
    static int boxOf(int league, bool is_ready) { return 2 * league + (is_ready ? 2 : 1); }

    void Build(const std::shared_ptr<const RankTier>& tier, int own_rank, int badge, int league);

    std::function<void(const DisplayObject& box, const RankTier& tier)> tapped; ///< called when the box is tapped

private:
    TextField& text_rank_range = part("text_rank_range");
    TextField& text_reward_name = part("text_reward_name");
    Clip& instIconGuildGrade = part("instIconGuildGrade");
    Clip& instIconBox = part("instIconBox");
    DisplayObject& instSelected = part("instSelected");
    DisplayObject& instlblRank = part("instlblRank");

    std::shared_ptr<const RankTier> tier_;
};
