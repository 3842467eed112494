#pragma once

#include "game/display/popup/Popup.h"

/// Starts one of the two buffs that a fan clan lends its guild. One runs at a time, and there are only so many.
class BufPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;
};
