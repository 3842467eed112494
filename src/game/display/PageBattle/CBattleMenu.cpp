/*
 * Connects the menu's buttons to their pages and marks the rune fusion button while the "Rune"
 * flag is set. The flag is read only in Build, so the mark changes when the owner calls Build
 * again.
 */
#include "game/display/PageBattle/CBattleMenu.h"

#include "game/control/GameVarControl.h"
#include "game/display/onTap.h"
#include "game/display/page/sub/BattleEntryPage.h"
#include "game/display/page/sub/BattleRankPage.h"
#include "game/display/page/sub/BattleRunePage.h"
#include "game/display/page/sub/BattleRuneUpgradePage.h"
#include "game/display/page/sub/BattleStorePage.h"

const Announce<CBattleMenu> announced;

CBattleMenu::CBattleMenu(const ArtNode& art) : Clip(art)
{
    onTap(part("btn_battle_entry"), "btn_click1", [] { Page::open<BattleEntryPage>(); });
    onTap(part("btn_battle_rune"), "btn_click1", &BattleRunePage::load);
    onTap(part("btn_battle_rune_upgrade"), "btn_click1", [] {
        // Opening the fusion page counts as having seen the new runes, so the next Build no longer
        // shows the mark.
        GameVarControl::save("Rune", false);
        Page::open<BattleRuneUpgradePage>();
    });
    onTap(part("btn_battle_exchange"), "btn_click1", [] { Page::open<BattleStorePage>(); });
    // Reads `ranking` at the time of the tap, so the owner may set it after construction.
    onTap(part("btn_battle_ranking"), "btn_click1", [this] { Page::open<BattleRankPage>(ranking); });
}

void CBattleMenu::Build()
{
    effect_rune.visible = GameVarControl::flag("Rune");
}
