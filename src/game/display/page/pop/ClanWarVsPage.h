#pragma once

#include "game/display/page/Page.h"

/// Which fan clans meet in the war, and who has won it.
class ClanWarVsPage : public Page {
public:
    using Page::Page;

    void onActivated() override { onChanged(); }
    void onChanged() override;
};
