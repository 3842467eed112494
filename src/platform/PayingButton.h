#pragma once

#include "platform/Button.h"

/// One whose tap costs something. Who taps twice at once means one tap.
class PayingButton : public Button {
public:
    using Button::Button;
};
