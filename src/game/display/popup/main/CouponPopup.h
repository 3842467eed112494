#pragma once

#include "game/display/popup/Popup.h"
#include "platform/InputField.h"

/// Takes a coupon's code.
class CouponPopup : public Popup {
public:
    using Popup::Popup;

    static void load(); ///< with the events that take codes now

    void onCreated() override;
    void onActivated() override;

private:
    void redeem();

    InputField& text_input = part("text_input");
};
