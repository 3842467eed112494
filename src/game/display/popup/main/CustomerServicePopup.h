#pragma once

#include "game/display/popup/main/SimplePopup.h"

/// How the player reaches those who help him.
class CustomerServicePopup : public SimplePopup {
public:
    using SimplePopup::SimplePopup;

    static void load(const std::string& message, std::function<void()> callback = {}, int mode = markup);
};
