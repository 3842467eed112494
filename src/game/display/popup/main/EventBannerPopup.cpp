#include "game/display/popup/main/EventBannerPopup.h"

#include "game/display/popup/main/EventBannerSlot.h"

const Announce<EventBannerPopup> announced{{.key = "event_banner", .tracked_as = "이벤트 배너 화면"}};

void EventBannerPopup::onCreated()
{
    constexpr double wide = 1020, high = 548;

    part<Clip>("instBannerList").add(scroll_);
    scroll_->init(wide, high);
}

void EventBannerPopup::onActivated()
{
    constexpr double step = 299;

    scroll_->mc->removeAll();
    double y = 0;
    for (const EventNews& news : EventNews::current()) {
        const auto slot = Classes::make<EventBannerSlot>();
        slot->Build(news);
        slot->x = 10;
        slot->y = y;
        scroll_->mc->add(slot);
        y += step;
    }
    scroll_->fillBack();
    scroll_->resize();
}
