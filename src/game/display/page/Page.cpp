#include "game/display/page/Page.h"

#include "game/common/SoundControl.h"

void Page::close()
{
    SoundControl::play("btn_click2");
    leave();
}

void Page::leave()
{
    GameView::unloadPage(*this);
    if (!prop->back_to.empty()) GameView::loadPage(prop->back_to);
}
