#pragma once

#include "game/display/Slot/CSlotEventDefenseReward.h"
#include "game/display/Tooltip/CTooltipBox.h"
#include "game/display/View.h"
#include "platform/List.h"

/// The list of rewards by rank.
class CSlotEventDefenseRewardBundle : public Clip {
public:
    using Clip::Clip;

    /// Adds a tooltip to the screen. After a tap on a reward's box, the tooltip describes the reward until the next
    /// press.
    void SetSprite(View& screen, std::shared_ptr<CTooltipBox> tooltip = Classes::make<CTooltipBox>());

    /// `league` is the player's league in the arena, or 0 for rewards of other battles.
    template <class Tier>
    void Build(const std::vector<std::shared_ptr<Tier>>& tiers, int own_rank, int league = 0)
    {
        show({tiers.begin(), tiers.end()}, own_rank, league);
    }

private:
    void show(const std::vector<std::shared_ptr<const RankTier>>& tiers, int own_rank, int league);

    List& list = part("list");

    std::shared_ptr<CTooltipBox> tooltip_;
    Listening presses_;
};
