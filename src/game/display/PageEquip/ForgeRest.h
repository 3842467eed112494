#pragma once

#include "game/display/Simple/CBTRemoveCoolTime.h"
#include "game/display/Simple/CDrovGuage.h"

/// The forge's heat, with a button that cools the forge down immediately. While the forge is too hot, the player can't
/// use it.
class ForgeRest : public Clip {
public:
    using Clip::Clip;

    /// Shows the time that the forge needs to cool down completely. If `seconds` reaches `most`, the forge is too hot:
    /// shows the time until the player can use it again, and returns false.
    bool Build(int seconds, int most);

    Button& btn = part("btn_remove_cooltime.btn");

private:
    CBTRemoveCoolTime& btn_remove_cooltime = part("btn_remove_cooltime");
    DisplayObject& text_hint = part("text_hint");
    CDrovGuage& instGuage = part("instGuage");
    TextField& text_remain_time = part("instGuage.text_remain_time");
};
