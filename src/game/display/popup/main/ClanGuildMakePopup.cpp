/*
 * Extends the guild form with the name of the player's clan, left empty without a clan.
 */
#include "game/display/popup/main/ClanGuildMakePopup.h"

#include "game/data/ClanData.h"

const Announce<ClanGuildMakePopup> announced{{.key = "clan_guild_make"}};

void ClanGuildMakePopup::onActivated()
{
    GuildMakePopup::onActivated();
    part<TextField>("text_bj_name").setText(ClanData::myClan ? ClanData::myClan->name : "");
}
