#pragma once

#include "game/display/Simple/CBTRemoveCoolTime.h"
#include "game/display/Simple/CDrovGuage.h"

/// The heat of the forge, in seconds until it has cooled down. If it is too hot, the forge doesn't work, and a button
/// cools it down at once.
class ForgeRest : public Clip {
public:
    explicit ForgeRest(const ArtNode& art);

    bool Build(int seconds, int most); ///< returns whether the forge works

    Button& btn = part("btn_remove_cooltime.btn");

private:
    CBTRemoveCoolTime& btn_remove_cooltime = part("btn_remove_cooltime");
    DisplayObject& text_hint = part("text_hint");
    CGuageHeat& instGuage = part("instGuage");
    TextField& text_remain_time = part("instGuage.text_remain_time");
};
