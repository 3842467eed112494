#pragma once

#include "game/display/popup/Popup.h"
#include "game/display/popup/main/MessageText.h"

/// Asks the player a question. If the player taps OK, `callback` is called after the popup has closed, so `callback`
/// can ask another question. If the player has continued the game on another device since the question was asked, the
/// popup doesn't call `callback`: the boots that the player agrees to sell may have become much better.
class DecidePopup : public Popup {
public:
    using Popup::Popup;

    static void load(const std::string& question, std::function<void()> callback);

    void onCreated() override;
    void onActivated(std::string question, std::function<void()> callback);

private:
    Button& btn_ok = part("btn_ok");
    Button& btn_cancel = part("btn_cancel");
    MessageText text_message{part("text_message")};
    std::function<void()> ok_callback;
};
