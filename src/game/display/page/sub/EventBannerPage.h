#pragma once

#include "game/display/page/Page.h"
#include "platform/List.h"

/// The current events as a page, with the same banners as `EventBannerPopup`.
class EventBannerPage : public Page {
public:
    using Page::Page;

    void onActivated() override;

private:
    List& list = part("list");
};
