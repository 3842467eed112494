/*
 * Ends on a click or at the last frame. `end()` hides the clip before calling `ended`, so that
 * callback may start it again.
 */
#include "game/display/Simple/OneShot.h"

const Announce<OneShot> announced;

OneShot::OneShot(const ArtNode& art) : Clip(art)
{
    hide();
    onClick([this] { end(); });
    onFrame([this] {
        if (playing() && frame() == frames()) end();
    });
}

void OneShot::start()
{
    visible = true;
    playFrom(1);
}

void OneShot::hide()
{
    visible = false;
    stopAt(1);
}

void OneShot::end()
{
    hide();
    if (ended) ended();
}
