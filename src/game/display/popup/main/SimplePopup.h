#pragma once

#include "game/display/popup/Popup.h"
#include "game/display/popup/main/MessageText.h"

/// A message with one button. Its callback runs however it closes.
class SimplePopup : public With<Popup, std::string, std::function<void()>, int> {
public:
    using With::With;

    static constexpr int markup = 0, plain = 10; ///< how the message is shown

    static void load(const std::string& message, std::function<void()> callback = {}, int mode = markup);

    void onCreated() override;
    void onActivated(std::string message, std::function<void()> callback, int mode) override;
    void onDeactivated() override;

private:
    Button& btn_ok = part("btn_ok");
    MessageText text_message{part("text_message")};
    std::function<void()> ok_callback;
};
