/*
 * Plays a tap's sound before its action, even if the tutorial then refuses the control.
 */
#include "game/display/onTap.h"

#include "game/common/SoundControl.h"
#include "game/display/TutorialLogic.h"

void onTap(DisplayObject& part, const char* sound, std::function<void()> action)
{
    part.onClick([sound, action = std::move(action)] {
        SoundControl::play(sound);
        action();
    });
}

void onTap(DisplayObject& part, const char* sound, const char* control, std::function<void()> action)
{
    // Checked during setup, so a control without a rule fails before anyone taps it.
    TutorialLogic::mustKnow(control);
    onTap(part, sound, [control, action = std::move(action)] {
        if (TutorialLogic::mayTap(control)) action();
    });
}
