/*
 * Closes pages; the default `gotoClose()` ends here after its click sound.
 */
#include "game/display/page/Page.h"

void Page::close()
{
    GameView::unloadPage(*this);
    if (!prop->back_to.empty()) GameView::loadPage(prop->back_to);
}
