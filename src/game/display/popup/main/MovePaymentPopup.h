#pragma once

#include "game/display/popup/Popup.h"

/// What the player wants costs more gold than he has. It leads to the packs of gold, if he likes.
class MovePaymentPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(std::string message);
};
