#pragma once

#include "game/display/popup/Popup.h"
#include "platform/InputField.h"
#include "platform/List.h"

/// What the members of a fan clan write to each other, the newest first.
class ClanBoardPopup : public Popup {
public:
    using Popup::Popup;

    static void load(); ///< with what is written there now

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;

private:
    void write();

    Button& btn_write = part("btn_write");
    InputField& text_input = part("text_input");
    List& list = part("list");
};
