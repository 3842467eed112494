#pragma once

#include "game/display/popup/main/VolatileNotice.h"

/// The usual toast, which tells the player the result of an action.
class VolatileBPopup : public VolatileNotice {
public:
    using VolatileNotice::VolatileNotice;

    static void load(const std::string& message, std::function<void()> callback = {});

protected:
    double closedHeight() const override { return 25; }
    double openHeight() const override { return 100; }
};
