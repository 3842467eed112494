#pragma once

#include "game/display/popup/main/SimplePopup.h"

/// Tells the player that he has got some of the streaming platform's currency.
class VellPopup : public SimplePopup {
public:
    using SimplePopup::SimplePopup;

    static void load(const std::string& message, std::function<void()> callback = {});
};
