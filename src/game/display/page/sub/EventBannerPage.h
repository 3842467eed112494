#pragma once

#include "game/display/page/Page.h"
#include "platform/List.h"

/// What goes on in the game, on a page of its own: the banners of the popup, which the town opens.
class EventBannerPage : public Page {
public:
    using Page::Page;

    void onActivated() override;

private:
    List& list = part("list");
};
