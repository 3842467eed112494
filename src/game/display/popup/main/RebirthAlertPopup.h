#pragma once

#include "game/display/popup/Popup.h"

/// Explains rebirths with the server's texts.
class RebirthAlertPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;

private:
    std::vector<TextField*> text_desc = parts<TextField>("text_desc", 3, 1);
};
