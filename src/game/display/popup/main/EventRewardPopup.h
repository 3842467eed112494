#pragma once

#include "game/display/Slot/CSlotEventDefenseRewardBundle.h"
#include "game/display/popup/Popup.h"

/// What the ranks of the defence event win. The player takes his part when it is over.
class EventRewardPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;

private:
    void showPlayer();
    void showStanding();

    Clip& instIconGuildGrade = part("instIconGuildGrade");
    Clip& instIconBox = part("instIconBox");
    CSlotEventDefenseRewardBundle& instSlotBundle = part("instSlotBundle");
    std::shared_ptr<CTooltipBox> mpTooltip = Classes::make<CTooltipBox>();
    std::shared_ptr<const RankTier> reward_one; ///< the player's
};
