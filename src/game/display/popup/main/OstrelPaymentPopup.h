#pragma once

#include "game/display/Slot/OstrelPamentSlot.h"
#include "game/display/Slot/PaymentList.h"
#include "game/display/popup/Popup.h"

/// The packs of the streaming platform's edition, with gifts for the clan's streamer.
class OstrelPaymentPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;

private:
    std::shared_ptr<PaymentList> list_ = std::make_shared<PaymentList>(Classes::make<OstrelPamentSlot>);
    Registration changes_;
};
