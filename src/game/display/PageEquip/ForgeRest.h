#pragma once

#include "game/display/Simple/CBTRemoveCoolTime.h"
#include "game/display/Simple/CDrovGuage.h"

/// How hot the forge is, by the seconds that it would have to rest. Too hot it refuses to work, and a button ends the
/// rest.
class ForgeRest : public Clip {
public:
    explicit ForgeRest(const ArtNode& art);

    bool Build(int seconds, int most); ///< whether the forge works

    Button& btn = part("btn_remove_cooltime.btn");

private:
    CBTRemoveCoolTime& btn_remove_cooltime = part("btn_remove_cooltime");
    DisplayObject& text_hint = part("text_hint");
    CGuageHeat& instGuage = part("instGuage");
    TextField& text_remain_time = part("instGuage.text_remain_time");
};
