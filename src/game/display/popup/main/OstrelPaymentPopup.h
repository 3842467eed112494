#pragma once

#include "game/display/popup/Popup.h"
#include "platform/List.h"

/// The packs of the streaming platform's edition, with gifts for the clan's streamer.
class OstrelPaymentPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;

private:
    void showPacks();

    List& list = part("list");
    Registration changes_;
};
