/*
 * Shows marked-up text and scrolls back to its start.
 */
#include "game/display/popup/main/ScrollTextPopup.h"

void ScrollTextPopup::showText(const std::string& markup)
{
    text_notice.setMarkup(markup);
    scroll.toTop();
}
