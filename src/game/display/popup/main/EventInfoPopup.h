#pragma once

#include "game/display/popup/Popup.h"

/// A short list of the current events. A tap opens their banners.
class EventInfoPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;

private:
    std::vector<TextField*> lines = parts<TextField>("event_text", 4, 1);
};
