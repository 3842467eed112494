/*
 * Declares the dungeon's lobby page, which redraws completely in onChanged and only its clock when
 * the watched countdown ticks.
 */
#pragma once

#include "game/display/PageBattle/CBattleMenu.h"
#include "game/display/PageBattleDungeon/CMinimap.h"
#include "game/display/PageBattleDungeon/DungeonScroll.h"
#include "game/display/page/Page.h"

/// The endless dungeon: its floors, the player's progress, and the three best players.
class BattleDungeonPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;

private:
    void BuildClock();
    void BuildRanking();

    CBattleMenu& instMenu = part("instMenu");
    CMinimap& instMinimap = part("instMinimap");
    DungeonScroll& scroll = part("scroll");
    DisplayObject& instDark = part("instDark");
    // Holds the watcher on the player's dp countdown; each activation assigns a new one.
    Registration dp_ticks;
};
