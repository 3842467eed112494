#pragma once

#include "game/display/popup/Popup.h"
#include "platform/List.h"

/// What goes on in the game, as banners that are dragged up and down.
class EventBannerPopup : public Popup {
public:
    using Popup::Popup;

    void onActivated() override;

private:
    List& list = part("list");
};
