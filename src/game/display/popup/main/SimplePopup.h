#pragma once

#include "game/display/popup/Popup.h"
#include "game/display/popup/main/MessageText.h"

/// A message with one button. Its callback runs however it closes.
class SimplePopup : public Popup {
public:
    using Popup::Popup;

    static void load(const std::string& message, std::function<void()> callback = {});

    void onCreated() override;
    void onActivated(const Arguments& arguments) override; ///< message, callback, mode
    void onDeactivated() override;

private:
    static constexpr int plain_mode = 10; ///< shows the message as it stands instead of as markup

    Button& btn_ok = part("btn_ok");
    MessageText text_message{part("text_message")};
    std::function<void()> ok_callback;
};
