#pragma once

#include "game/display/page/Page.h"

/// The matches of the war between fan clans, and the winner.
class ClanWarVsPage : public Page {
public:
    using Page::Page;

    void onActivated() override { onChanged(); }
    void onChanged() override;
};
