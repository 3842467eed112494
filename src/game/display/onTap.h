#pragma once

#include "game/common/SoundControl.h"
#include "platform/DisplayObject.h"

/// What a tap on the part does, with its sound: `onTap(btn_ok, "btn_click1", [this] { close(); });`
template <class Action>
void onTap(DisplayObject& part, const char* sound, Action action)
{
    part.onClick([sound, action] {
        SoundControl::play(sound);
        action();
    });
}
