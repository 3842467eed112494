#pragma once

#include "game/display/popup/main/DecidePopup.h"

/// Asks whether to end the game. Meanwhile, the tutorial's arrow is hidden and a replayed battle is paused.
class QuitGamePopup : public DecidePopup {
public:
    using DecidePopup::DecidePopup;

    void onCreated() override;
    void onActivated(std::string question, std::function<void()> callback);
    void onDeactivated() override;
};
