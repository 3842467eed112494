/*
 * Closes an effect through `GameView`, which also updates the cover behind the effects.
 */
#include "game/display/Effect/Effect.h"

void Effect::close()
{
    GameView::unloadEffect(*this);
}
