#pragma once

#include "game/display/popup/Popup.h"
#include "platform/InputField.h"

/// The form for changing the guild's password, notice and introduction.
class GuildManagePopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;

private:
    void save();

    InputField& text_input_password = part("text_input_password");
    InputField& text_input_guild_notice = part("text_input_guild_notice");
    InputField& text_input_guild_desc = part("text_input_guild_desc");
};
