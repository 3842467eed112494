#pragma once

#include "game/display/popup/Popup.h"
#include "platform/InputField.h"

/// Invites another player to the guild by name.
class GuildInvitePopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;

private:
    void invite();

    InputField& text_input_nickname = part("text_input_nickname");
};
