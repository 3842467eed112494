#pragma once

#include "game/control/ScrollObject.h"
#include "game/display/popup/Popup.h"

/// What goes on in the game, as banners that are dragged up and down.
class EventBannerPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;

private:
    std::shared_ptr<ScrollObject> scroll_ = std::make_shared<ScrollObject>();
};
