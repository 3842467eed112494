#pragma once

#include "game/display/page/Page.h"

/// The lobby of the war between fan clans: the schedule, the winners, and the match of the player's clan.
class ClanWarPage : public Page {
public:
    using Page::Page;

    static void load(); ///< logs in to the conquest server, then opens the page

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;
    void onDeactivated() override;

private:
    Clip& instStatus = part("instStatus");
    Registration refreshes_;
};
