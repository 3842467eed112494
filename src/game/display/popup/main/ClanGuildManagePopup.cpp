/*
 * Extends the guild's management form with the clan's name and a button to change the clan. The
 * name is written on opening and on each change, and is empty without a guild.
 */
#include "game/display/popup/main/ClanGuildManagePopup.h"

#include "game/Setting.h"
#include "game/data/GuildData.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/ClanLogic.h"
#include "game/logic/GameServer.h"
#include "lib/L.h"

const Announce<ClanGuildManagePopup> announced{{.key = "clan_guild_manage"}};

namespace {

// On iOS this only shows a message. Elsewhere the server request decides: `chkAndChange` runs if
// the clan was updated, otherwise the player is told that the change was canceled.
void changeClan()
{
    if (Setting::IS_IOS)
        return SimplePopup::load(L::g("UI_POPUP_GUILD_CLAN_MANAGE_TEXT_SIMPLE_POPUP_LOGOUT_AND_MODIFY"));
    GameServer::requestSetClan([](bool updated) {
        if (updated) return ClanLogic::chkAndChange();
        SimplePopup::load(L::g("UI_POPUP_GUILD_CLAN_MANAGE_TEXT_SIMPLE_POPUP_CLAN_CHANGE_CANCELED"));
    });
}

} // namespace

void ClanGuildManagePopup::onCreated()
{
    GuildManagePopup::onCreated();
    onTap(part("btn_clan_mod"), "btn_click1", changeClan);
}

void ClanGuildManagePopup::onActivated()
{
    GuildManagePopup::onActivated();
    onChanged();
}

void ClanGuildManagePopup::onChanged()
{
    part<TextField>("text_bj_name").setText(GuildData::guild ? GuildData::guild->clan_name : "");
}
