/*
 * Sets the heights between which `VolatileNotice` animates the large toast: 91 closed, 273 open.
 */
#pragma once

#include "game/display/popup/main/VolatileNotice.h"

/// A large toast.
class VolatilePopup : public VolatileNotice {
public:
    using VolatileNotice::VolatileNotice;

protected:
    double closedHeight() const override { return 91; }
    double openHeight() const override { return 273; }
};
