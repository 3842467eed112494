#pragma once

#include "game/display/popup/Popup.h"
#include "platform/List.h"

/// Sells packs of gold in the edition for the streaming platform Ostrel on iOS.
class PaymentPopup : public Popup {
public:
    using Popup::Popup;

    void onActivated() override;
    void onChanged() override;

private:
    List& list = part("list");
};
