#pragma once

#include "game/display/popup/Popup.h"

/// What the temple's event is about, in the server's words.
class PubEventDescPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(std::function<void()> then);

private:
    std::function<void()> then_;
};
