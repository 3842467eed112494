#pragma once

#include "game/display/popup/Popup.h"
#include "platform/InputField.h"

/// Deletes the account after the player has typed the phrase that confirms it.
class GameExitPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;

private:
    void confirm();

    Button& btn_ok = part("btn_ok");
    TextField& text_server = part("text_server");
    TextField& text_id = part("text_id");
    TextField& text_cur_info = part("text_cur_info");
    TextField& text_last = part("text_last");
    InputField& text_input = part("text_input");
};
