/*
 * Fills the list anew at each activation, with one `EventBannerSlot` for each entry of
 * `EventNews::current()`.
 */
#include "game/display/popup/main/EventBannerPopup.h"

#include "game/display/popup/main/EventBannerSlot.h"

const Announce<EventBannerPopup> announced{{.key = "event_banner", .tracked_as = "이벤트 배너 화면"}};

void EventBannerPopup::onActivated()
{
    list.fill(EventNews::current(), &EventBannerSlot::Build);
}
