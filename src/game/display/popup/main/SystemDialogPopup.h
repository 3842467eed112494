#pragma once

#include "game/display/popup/Popup.h"
#include "game/display/popup/main/MessageText.h"

/// A notice in black on a light background.
class SystemDialogPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(std::string message);

private:
    Button& btn_ok = part("btn_ok");
    MessageText text_desc{part("text_desc")};
};
