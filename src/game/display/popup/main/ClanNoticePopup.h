#pragma once

#include "game/display/popup/Popup.h"
#include "platform/InputField.h"

/// Where a broadcaster tells his clan something new.
class ClanNoticePopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;

private:
    InputField& text_input = part("text_input");
};
