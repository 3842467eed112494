#pragma once

#include "game/display/popup/Popup.h"
#include "platform/List.h"

/// The packs that the streaming platform's edition sells, with gifts for the clan's broadcaster.
class OstrelPaymentPopup : public Popup {
public:
    using Popup::Popup;

    void onActivated() override;
    void onChanged() override;

private:
    List& list = part("list");
};
