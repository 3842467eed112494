#pragma once

#include "game/display/popup/main/DecidePopup.h"

/// Asks before the game ends. Meanwhile the tutorial's arrow is out of the way, and a battle that is replayed stands
/// still.
class QuitGamePopup : public DecidePopup {
public:
    using DecidePopup::DecidePopup;

    void onCreated() override;
    void onActivated(std::string question, std::function<void()> callback);
    void onDeactivated() override;
};
