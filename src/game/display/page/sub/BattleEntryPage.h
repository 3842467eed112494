#pragma once

#include "game/display/PageBattleEntry/CHeroEntryBundle.h"
#include "game/display/page/Page.h"

/// The screen for the squad: the heroes who fight in the arena, in the dungeon and against the raid's boss, and their
/// places.
class BattleEntryPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;
    void onDeactivated() override;
    void gotoClose() override;

private:
    static constexpr int places = 8, always_open = 4;

    CHeroEntryBundle& instSlotHeroBundle = part("instSlotHeroBundle");
    std::vector<Button*> instEmpty = parts<Button>("instEmpty_", places);
    std::vector<Clip*> instLock = parts<Clip>("instLock_", places - always_open);
    TextField& text_desc = part("text_desc");
    TextField& text_total_power = part("text_total_power");
    std::array<int, places> squad_before{}; ///< the squad when the page was opened
};
