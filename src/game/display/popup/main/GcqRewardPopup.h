#pragma once

#include "game/display/Slot/CSlotEventDefenseRewardBundle.h"
#include "game/display/popup/Popup.h"

/// What the ranks of the guilds' conquest win. Each member takes his part when it is over.
class GcqRewardPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override { onActivated(); }

private:
    Clip& instIconGuildGrade = part("instIconGuildGrade");
    Clip& instIconBox = part("instIconBox");
    CSlotEventDefenseRewardBundle& instSlotBundle = part("instSlotBundle");
    std::shared_ptr<CTooltipBox> mpTooltip = Classes::make<CTooltipBox>();
    std::shared_ptr<const RankTier> own_tier_; ///< the guild's
};
