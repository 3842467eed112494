#pragma once

#include "game/display/Simple/CBTRemoveCoolTime.h"
#include "game/display/Simple/CDrovGuage.h"

/// The heat of the forge, in seconds until the forge has cooled down. While the forge is too hot, the player can't use
/// it. A button cools it down at once.
class ForgeRest : public Clip {
public:
    explicit ForgeRest(const ArtNode& art);

    /// Shows how many `seconds` the forge still needs to cool down. The player can use the forge if this time is
    /// shorter than `most`; then returns true.
    bool Build(int seconds, int most);

    Button& btn = part("btn_remove_cooltime.btn");

private:
    CBTRemoveCoolTime& btn_remove_cooltime = part("btn_remove_cooltime");
    DisplayObject& text_hint = part("text_hint");
    CGuageHeat& instGuage = part("instGuage");
    TextField& text_remain_time = part("instGuage.text_remain_time");
};
