/*
 * Declares the letter form, whose three start texts come from the caller.
 */
#pragma once

#include "game/display/popup/Popup.h"
#include "platform/InputField.h"

/// The form for a letter to another player.
class PostWritePopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(std::string to, std::string title, std::string text);

private:
    // Closes the form only if none of the three fields is empty.
    void send();

    InputField& text_to = part("text_to");
    InputField& text_title = part("text_title");
    InputField& text_desc = part("text_desc");
};
