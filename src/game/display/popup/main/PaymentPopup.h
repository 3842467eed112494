#pragma once

#include "game/display/popup/Popup.h"
#include "platform/List.h"

/// The packs of gold alone, as the streaming platform's edition sells them on phones of one store.
class PaymentPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;

private:
    void showPacks();

    List& list = part("list");
    Registration changes_;
};
