/*
 * Keeps no data of its own: the inputs stay in the three fields until send reads them.
 */
#pragma once

#include "game/display/popup/Popup.h"
#include "platform/InputField.h"

/// The form for founding a guild, which costs silver.
class GuildMakePopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;

private:
    void make();
    // `price`: the amount that the player has agreed to pay
    void send(int price);

    Button& btn_make = part("btn_make");
    InputField& text_input_guild_name = part("text_input_guild_name");
    InputField& text_input_password = part("text_input_password");
    InputField& text_input_guild_desc = part("text_input_guild_desc");
};
