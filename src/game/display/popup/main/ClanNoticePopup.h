#pragma once

#include "game/display/popup/Popup.h"
#include "platform/InputField.h"

/// The form in which a streamer writes the notice for their fan clan.
class ClanNoticePopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;

private:
    InputField& text_input = part("text_input");
};
