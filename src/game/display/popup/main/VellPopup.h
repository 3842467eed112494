#pragma once

#include "game/display/popup/main/SimplePopup.h"

/// Tells the player that he has got some of the streaming platform's currency. It waits until he has seen the day's
/// stamp and read where his reward is: all of it comes when he enters the town.
class VellPopup : public SimplePopup {
public:
    using SimplePopup::SimplePopup;

    static void load(const std::string& message, std::function<void()> callback = {});
};
