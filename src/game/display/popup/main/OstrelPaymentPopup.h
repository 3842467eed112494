#pragma once

#include "game/display/popup/Popup.h"
#include "platform/List.h"

/// The packs of the streaming platform's edition, with gifts for the clan's streamer.
class OstrelPaymentPopup : public Popup {
public:
    using Popup::Popup;

    void onActivated() override;
    void onChanged() override;

private:
    List& list = part("list");
};
