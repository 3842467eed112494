#pragma once

#include "game/display/popup/Popup.h"

/// Lets the player start a buff for the guild: stronger heroes, or more experience and silver.
class BufPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;
};
