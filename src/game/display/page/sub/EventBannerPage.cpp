/*
 * Fills the list with banners of the current events each time the page is activated.
 */
#include "game/display/page/sub/EventBannerPage.h"

#include "game/display/popup/main/EventBannerSlot.h"

const Announce<EventBannerPage> announced{{.key = "event_banner", .level = 7, .back_key = false}};

void EventBannerPage::onActivated()
{
    list.fill(EventNews::current(), &EventBannerSlot::Build);
}
