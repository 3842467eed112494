#include "game/display/popup/main/NoticePopup.h"

#include "game/data/Value.h"

const Announce<NoticePopup> announced("game.display.popup.main.NoticePopup");

void NoticePopup::onActivated(const Arguments&)
{
    showText(Value::getString("ValueNoticeStr"));
}
