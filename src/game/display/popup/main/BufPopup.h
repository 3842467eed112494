#pragma once

#include "game/display/popup/Popup.h"

/// Starts one of the two buffs that a guild gets from its fan clan. Only one runs at a time; their number is limited.
class BufPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;
};
