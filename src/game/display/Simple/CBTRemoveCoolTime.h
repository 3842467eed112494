#pragma once

#include "platform/Button.h"
#include "platform/Classes.h"
#include "platform/TextField.h"

/// A button that ends a cooldown early, and shows the remaining time.
class CBTRemoveCoolTime : public Clip {
public:
    using Clip::Clip;

    void SetText(int remaining_seconds);

    Button& btn = part("btn");

private:
    TextField& text_remain_time = part("text_remain_time");
};
