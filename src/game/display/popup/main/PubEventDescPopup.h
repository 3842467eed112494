#pragma once

#include "game/display/popup/Popup.h"

/// What the temple's event is about, in the server's words.
class PubEventDescPopup : public With<Popup, std::function<void()>> {
public:
    using With::With;

    void onCreated() override;
    void onActivated(std::function<void()> then) override;

private:
    std::function<void()> then_;
};
