#pragma once

#include "game/display/popup/Popup.h"

/// A short list of what goes on in the game. A tap tells more.
class EventInfoPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;

private:
    std::vector<TextField*> lines = parts<TextField>("event_text", 4, 1);
};
