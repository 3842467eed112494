/*
 * Adds the guild war, the clan war and gcq3 to the battle menu. The function behind each button
 * checks its conditions in turn and shows a popup for the first one that fails, so a page loads
 * only if all of them hold. The overriding methods call BattlePage's version first and then add
 * their own part.
 */
#include "game/display/page/sub/BattleSePage.h"

#include "game/data/ClanData.h"
#include "game/data/Conquest.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/display/page/sub/ClanWarPage.h"
#include "game/display/page/sub/Gcq3JoinPage.h"
#include "game/display/page/sub/GuildWarJoinPage.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/GameServer.h"
#include "game/logic/TownLogic.h"
#include "lib/L.h"

const Announce<BattleSePage> announced{{.key = "battle_se", .level = 3, .back_to = "frame"}};

namespace {

/// Returns whether the player is a guest. If so, tells them that guests can't take part.
bool refusesGuest()
{
    if (!GameServer::isGuest()) return false;
    SimplePopup::load(L::g("UI_PAGE_BATTLE_SE_TEXT_GUEST"));
    return true;
}

void gotoGuildWar()
{
    if (refusesGuest()) return;
    if (!GameData::guildwar.chkGcqMain()) return SimplePopup::load(L::g("UI_PAGE_BATTLE_SE_TEXT_NO_CONQUEST"));
    GuildWarJoinPage::load();
}

void gotoGcq3()
{
    if (refusesGuest()) return;
    // The level is checked before the conquest, so a player below it learns which level is needed.
    if (const int level = GameData::levelFor("gcq3"); GameData::player->level < level)
        return SimplePopup::load(L::g("UI_PAGE_BATTLE_SE_TEXT_LEVEL", level));
    // onChanged() hides the button when there is no gcq3, but that may have changed since the last
    // redraw, so it is tested again here.
    if (!GameData::gcq3Main.chkGcqMain()) return SimplePopup::load(L::g("UI_PAGE_BATTLE_SE_TEXT_NO_GCQ3"));
    Gcq3JoinPage::load();
}

void gotoClanWar()
{
    // If the player is refused, refusesGuest() has already shown the reason.
    if (!refusesGuest()) ClanWarPage::load();
}

} // namespace

void BattleSePage::onCreated()
{
    BattlePage::onCreated();
    onTap(part("btn_battle_guild"), "btn_click1", gotoGuildWar);
    onTap(part("btn_battle_clan"), "btn_click1", gotoClanWar);
    onTap(part("btn_battle_gcq3"), "btn_click1", gotoGcq3);
}

void BattleSePage::onActivated()
{
    BattlePage::onActivated();
    TownLogic::doReqClanWarMsgList(); // reloads the hours of the clan war
}

void BattleSePage::onChanged()
{
    BattlePage::onChanged();
    part<TextField>("text_clan").setText(ClanData::getClanMsg("battle_page"));
    part<DisplayObject>("btn_battle_gcq3").visible = GameData::gcq3Main.chkGcqMain() != nullptr;
}
