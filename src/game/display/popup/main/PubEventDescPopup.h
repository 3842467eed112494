#pragma once

#include "game/display/popup/Popup.h"

/// Explains the temple's event with the server's text.
class PubEventDescPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(std::function<void()> then);

private:
    std::function<void()> then_;
};
