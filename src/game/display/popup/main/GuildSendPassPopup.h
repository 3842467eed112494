#pragma once

#include "game/display/popup/Popup.h"
#include "platform/InputField.h"

/// Asks for the password of a guild that isn't open to everybody.
class GuildSendPassPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(int guild_id);

private:
    void send();

    InputField& text_input_pass = part("text_input_pass");
    int guild_id_ = 0;
};
