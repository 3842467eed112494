#pragma once

#include "game/display/popup/Popup.h"

/// What a player should know before a rebirth. The server says it.
class RebirthAlertPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;

private:
    std::vector<TextField*> text_desc = parts<TextField>("text_desc", 3, 1);
};
