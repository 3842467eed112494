#pragma once

#include "game/display/popup/main/DecidePopup.h"

/// Asks before the game ends. The tutorial's arrow is out of the way meanwhile.
class QuitGamePopup : public DecidePopup {
public:
    using DecidePopup::DecidePopup;

    void onCreated() override;
    void onActivated(const Arguments& arguments) override; ///< message, callback
    void onDeactivated() override;

protected:
    void onRefused() override;

private:
    Button& btn_more_game = part("btn_more_game");
};
