#pragma once

#include "game/display/popup/main/SimplePopup.h"

/// Tells the player about a gift in the streaming platform's currency. Waits until a new player's first battle is over.
/// When the player enters the town, the attendance popup may open at the same time. `VellPopup` then waits until the
/// attendance popup and its toast have closed.
class VellPopup : public SimplePopup {
public:
    using SimplePopup::SimplePopup;

    static void load(const std::string& message, std::function<void()> callback = {});
};
