#pragma once

#include "game/display/Slot/CSlotEventDefenseRewardBundle.h"
#include "game/display/popup/Popup.h"

/// What the ranks of the player's league receive each day, and where his own reward waits.
class BattleArenaDayRewardPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;

private:
    CSlotEventDefenseRewardBundle& instSlotBundle = part("instSlotBundle");
    Button& btn_reward = part("btn_reward");
};
