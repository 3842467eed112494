#pragma once

#include "game/display/popup/main/VolatileNotice.h"

/// The large notice.
class VolatilePopup : public VolatileNotice {
public:
    using VolatileNotice::VolatileNotice;

    static void load(const std::string& message, std::function<void()> callback = {});

protected:
    double closedHeight() const override { return 91; }
    double openHeight() const override { return 273; }
};
