#pragma once

#include "game/display/Simple/DragScroll.h"
#include "game/display/Slot/CSlotEventDefenseReward.h"
#include "game/display/Tooltip/CTooltipBox.h"
#include "game/display/View.h"

/// What the ranks win, best first. The list is dragged up and down behind its mask.
class CSlotEventDefenseRewardBundle : public Clip {
public:
    explicit CSlotEventDefenseRewardBundle(const ArtNode& art);

    /// The screen that it stands on carries the tooltip of the boxes. A press anywhere hides it.
    void SetSprite(View& screen, std::shared_ptr<CTooltipBox> tooltip = Classes::make<CTooltipBox>());

    template <class Tier>
    void Build(const std::vector<std::shared_ptr<Tier>>& tiers, int own_rank)
    {
        show({tiers.begin(), tiers.end()}, own_rank);
    }

private:
    void show(const std::vector<std::shared_ptr<const RankTier>>& tiers, int own_rank);

    DisplayObject& instMask = part("instMask");

    std::vector<std::shared_ptr<CSlotEventDefenseReward>> slots_;
    std::shared_ptr<ListBundle> rows_ = std::make_shared<ListBundle>();
    CDrovDragScrollForList scroll_;
    std::shared_ptr<CTooltipBox> tooltip_;
    Listening presses_;
};
