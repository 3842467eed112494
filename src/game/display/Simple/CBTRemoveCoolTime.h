#pragma once

#include "platform/Button.h"
#include "platform/Classes.h"
#include "platform/TextField.h"

/// The button that ends a waiting time, with the time that is left.
class CBTRemoveCoolTime : public Clip {
public:
    using Clip::Clip;

    void SetText(int remaining_seconds);

    Button& btn = part("btn");

private:
    TextField& text_remain_time = part("text_remain_time");
};
