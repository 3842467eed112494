#pragma once

#include "platform/Button.h"
#include "platform/Classes.h"
#include "platform/TextField.h"

/// A button that skips a waiting time, and shows how much of it is left.
class CBTRemoveCoolTime : public Clip {
public:
    using Clip::Clip;

    void SetText(int remaining_seconds);

    Button& btn = part("btn");

private:
    TextField& text_remain_time = part("text_remain_time");
};
