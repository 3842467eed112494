#pragma once

#include "game/display/popup/Popup.h"
#include "game/display/popup/main/MessageText.h"

/// A notice in black on a light ground.
class SystemDialogPopup : public With<Popup, std::string> {
public:
    using With::With;

    static void load(const std::string& message);

    void onCreated() override;
    void onActivated(std::string message) override;

private:
    Button& btn_ok = part("btn_ok");
    MessageText text_desc{part("text_desc")};
};
