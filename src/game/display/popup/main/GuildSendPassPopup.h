#pragma once

#include "game/display/popup/Popup.h"
#include "platform/InputField.h"

/// Asks for the password of a guild that isn't open to everybody.
class GuildSendPassPopup : public With<Popup, int> {
public:
    using With::With;

    static void load(int guild_id);

    void onCreated() override;
    void onActivated(int guild_id) override;

private:
    void send();

    InputField& text_input_pass = part("text_input_pass");
    int guild_id_ = 0;
};
