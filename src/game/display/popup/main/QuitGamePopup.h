#pragma once

#include "game/display/popup/main/DecidePopup.h"

/// Asks before the game ends. The tutorial's arrow is out of the way meanwhile.
class QuitGamePopup : public DecidePopup {
public:
    using DecidePopup::DecidePopup;

    static void load(const std::string& question, std::function<void()> callback);

    void onCreated() override;
    void onActivated(std::string question, std::function<void()> callback) override;
    void onDeactivated() override;

protected:
    void onRefused() override;
};
