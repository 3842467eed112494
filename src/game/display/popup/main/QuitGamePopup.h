#pragma once

#include "game/display/popup/Popup.h"
#include "game/display/popup/main/MessageText.h"

/// Asks before the game ends. The tutorial's arrow is out of the way meanwhile.
class QuitGamePopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(const Arguments& arguments) override; ///< message, callback
    void onDeactivated() override;

private:
    Button& btn_ok = part("btn_ok");
    Button& btn_cancel = part("btn_cancel");
    Button& btn_more_game = part("btn_more_game");
    MessageText text_message{part("text_message")};
    std::function<void()> ok_callback;
};
