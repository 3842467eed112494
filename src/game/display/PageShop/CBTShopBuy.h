#pragma once

#include "platform/Button.h"
#include "platform/Classes.h"
#include "platform/TextField.h"

/// A button with a price, in gold or in friend points.
class CBTShopBuy : public Clip {
public:
    using Clip::Clip;

    void SetText(int price, bool is_in_friend_points);

    Button& btn = part("btn");

private:
    Clip& mc = part("mc");
    Clip& mc_friend = part("mc_friend");
};
