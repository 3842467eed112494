#pragma once

#include "game/display/Slot/PaymentList.h"
#include "game/display/popup/Popup.h"

/// The packs of gold alone, as the streaming platform's edition sells them on phones of one store.
class PaymentPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;

private:
    std::shared_ptr<PaymentList> list_ = std::make_shared<PaymentList>();
    Registration changes_;
};
