#pragma once

#include "game/display/popup/Popup.h"

/// Tells the player that there isn't enough gold, and offers to show the packs of gold.
class MovePaymentPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(std::string message);
};
