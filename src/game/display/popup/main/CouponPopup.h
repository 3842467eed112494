#pragma once

#include "game/display/popup/Popup.h"
#include "platform/InputField.h"

/// The form for a coupon's code.
class CouponPopup : public Popup {
public:
    using Popup::Popup;

    static void load(); ///< loads the events that accept codes, then opens the popup

    void onCreated() override;
    void onActivated() override;

private:
    void redeem();

    InputField& text_input = part("text_input");
};
