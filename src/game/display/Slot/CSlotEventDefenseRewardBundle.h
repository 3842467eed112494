#pragma once

#include "game/display/Slot/CSlotEventDefenseReward.h"
#include "game/display/Tooltip/CTooltipBox.h"
#include "game/display/View.h"
#include "platform/List.h"

/// What the ranks win, best first.
class CSlotEventDefenseRewardBundle : public Clip {
public:
    using Clip::Clip;

    /// The screen that it stands on carries the tooltip of the boxes. A press anywhere hides it.
    void SetSprite(View& screen, std::shared_ptr<CTooltipBox> tooltip = Classes::make<CTooltipBox>());

    template <class Tier>
    void Build(const std::vector<std::shared_ptr<Tier>>& tiers, int own_rank)
    {
        show({tiers.begin(), tiers.end()}, own_rank);
    }

private:
    void show(const std::vector<std::shared_ptr<const RankTier>>& tiers, int own_rank);

    List& list = part("list");

    std::shared_ptr<CTooltipBox> tooltip_;
    Listening presses_;
};
