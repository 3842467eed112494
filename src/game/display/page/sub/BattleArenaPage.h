#pragma once

#include "game/display/PageBattle/CBattleMenu.h"
#include "game/display/PageBattleArena/CSlotVSPlayer.h"
#include "game/display/page/Page.h"

/// The arena: the player's place in the league, three opponents to choose from, and the squad's menu.
class BattleArenaPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;

private:
    void BuildLeague();
    void BuildRefresh();
    void BuildClock();

    CBattleMenu& instMenu = part("instMenu");
    std::vector<CSlotVSPlayer*> instSlot = parts<CSlotVSPlayer>("instSlot_", 3); ///< the strongest opponent first
    TextField& text_bp_time = part("text_bp_time");
    TextField& text_refresh = part("text_refresh");
    Registration refresh_ticks, bp_ticks;
};
