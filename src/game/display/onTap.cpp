#include "game/display/onTap.h"

#include "game/common/SoundControl.h"

void onTap(DisplayObject& part, const char* sound, std::function<void()> action)
{
    part.onClick([sound, action = std::move(action)] {
        SoundControl::play(sound);
        action();
    });
}
