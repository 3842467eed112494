#pragma once

#include "game/display/page/Page.h"

/// The matches between the fan clans of streamers, and the winner.
class ClanWarVsPage : public Page {
public:
    using Page::Page;

    void onActivated() override { onChanged(); }
    void onChanged() override;
};
