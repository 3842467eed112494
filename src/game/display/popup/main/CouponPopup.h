#pragma once

#include "game/display/popup/Popup.h"
#include "platform/InputField.h"

/// Takes a coupon's code.
class CouponPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;

private:
    void redeem();

    InputField& text_input = part("text_input");
};
