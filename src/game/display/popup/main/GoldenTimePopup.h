#pragma once

#include "game/display/Tooltip/CellTips.h"
#include "game/display/popup/Popup.h"

/// A reward that the player can collect when a countdown has ended, several times a day. The reward is sent to the
/// mailbox.
class GoldenTimePopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;

private:
    void onUpdateRemain();
    void showReward();

    TextField& text_remain = part("text_remain");
    TextField& text_desc = part("text_desc");
    TextField& text_name = part("text_name");
    CSlotAsset& instSlot = part("instSlot");
    Button& btn_reward = part("btn_reward");
    Clip& effect = part("effect");

    CellTips tips{*this};
    Registration ticks_;
};
