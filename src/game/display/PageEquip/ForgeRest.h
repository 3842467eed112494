#pragma once

#include "game/display/Simple/CBTRemoveCoolTime.h"
#include "game/display/Simple/CDrovGuage.h"

/// The heat of the forge, measured in seconds until the forge has cooled down. While the forge is too hot, the player
/// can't use it. A button cools it down immediately.
class ForgeRest : public Clip {
public:
    explicit ForgeRest(const ArtNode& art);

    /// Shows the forge's heat: the `seconds` until it has cooled down completely. Returns true if this is less than
    /// `most`: the player can then use the forge.
    bool Build(int seconds, int most);

    Button& btn = part("btn_remove_cooltime.btn");

private:
    CBTRemoveCoolTime& btn_remove_cooltime = part("btn_remove_cooltime");
    DisplayObject& text_hint = part("text_hint");
    CGuageHeat& instGuage = part("instGuage");
    TextField& text_remain_time = part("instGuage.text_remain_time");
};
