#include "game/display/page/pop/DefencePage.h"

#include "game/common/SoundControl.h"
#include "game/display/GameView.h"

const Announce<DefencePage> announced;

void DefencePage::onCreated()
{
    btn_town.onClick([this] {
        SoundControl::playBgm("bgm_town");
        close();
        GameView::loadPage("bg");
        GameView::loadPage("frame");
    });
}
