/*
 * Shows the text stored under ValueNoticeStr on each activation.
 */
#include "game/display/popup/main/NoticePopup.h"

#include "game/data/Value.h"

const Announce<NoticePopup> announced{{.key = "notice"}};

void NoticePopup::onActivated()
{
    showText(Value::getString("ValueNoticeStr"));
}
