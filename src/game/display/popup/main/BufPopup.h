#pragma once

#include "game/display/popup/Popup.h"

/// Starts one of the two buffs that a guild gets from its fan clan. Only one buff runs at a time, and the guild can
/// start only a limited number of them.
class BufPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;
};
