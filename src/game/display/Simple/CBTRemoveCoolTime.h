#pragma once

#include "platform/Button.h"
#include "platform/Classes.h"
#include "platform/TextField.h"

/// The button that ends a waiting time, with how long the player would have to wait. Its owner enables it while that is
/// offered.
class CBTRemoveCoolTime : public Clip {
public:
    using Clip::Clip;

    void SetText(int remaining_seconds);

    Button& btn = part("btn");

private:
    TextField& text_remain_time = part("text_remain_time");
};
