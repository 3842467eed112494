#pragma once

#include "game/display/popup/main/SimplePopup.h"

/// Tells the player how to reach customer service.
class CustomerServicePopup : public SimplePopup {
public:
    using SimplePopup::SimplePopup;

    static void load(const std::string& message, std::function<void()> callback = {}, int mode = markup);
};
