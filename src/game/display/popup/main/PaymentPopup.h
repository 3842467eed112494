#pragma once

#include "game/display/popup/Popup.h"
#include "platform/List.h"

/// The packs of gold that the streaming platform's edition sells if `Setting::IS_IOS` is true.
class PaymentPopup : public Popup {
public:
    using Popup::Popup;

    void onActivated() override;
    void onChanged() override;

private:
    List& list = part("list");
};
