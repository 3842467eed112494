#pragma once

#include "game/display/popup/Popup.h"
#include "platform/List.h"

/// The current events, as a list of banners.
class EventBannerPopup : public Popup {
public:
    using Popup::Popup;

    void onActivated() override;

private:
    List& list = part("list");
};
