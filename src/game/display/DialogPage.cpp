/*
 * Hides a dialog page while other screens need the player's attention: `waitForQuiet()` starts a
 * check at each frame, and `speakWhenQuiet()` ends it once the page appears.
 */
#include "game/display/DialogPage.h"

#include "game/display/GameView.h"
#include "platform/Stage.h"

void DialogPage::onDeactivated()
{
    // Otherwise a page closed while it waits could still make itself visible later.
    off(On::Frame, {this, &DialogPage::speakWhenQuiet});
}

void DialogPage::waitForQuiet()
{
    visible = false;
    onFrame({this, &DialogPage::speakWhenQuiet});
}

bool DialogPage::isSpeaking() const
{
    return visible || GameView::isQuiet();
}

void DialogPage::speakWhenQuiet()
{
    visible = GameView::isQuiet();
    if (!visible) return;
    Stage::changedUnderFinger();
    off(On::Frame, {this, &DialogPage::speakWhenQuiet});
}
