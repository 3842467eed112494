#pragma once

#include "game/display/popup/main/SimplePopup.h"

/// Tells the player about a gift in the streaming platform's currency. Waits until the attendance popup and its toast
/// have closed, because all of them open when the player enters the town.
class VellPopup : public SimplePopup {
public:
    using SimplePopup::SimplePopup;

    static void load(const std::string& message, std::function<void()> callback = {});
};
