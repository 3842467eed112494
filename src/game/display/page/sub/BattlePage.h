#pragma once

#include "game/display/PageBattle/CBTBattle.h"
#include "game/display/page/Page.h"

/// The menu of the arena, the dungeon and the boss raid.
class BattlePage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;

private:
    void BuildBossBtn();

    CBTBattle& btn_battle_arena = part("btn_battle_arena");
    CBTBattle& btn_battle_dungeon = part("btn_battle_dungeon");
    CBTBattle& btn_battle_boss = part("btn_battle_boss");
};
