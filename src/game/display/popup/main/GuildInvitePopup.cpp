/*
 * Takes a player's name and sends the invitation. Each activation clears the field and shows the
 * name of the player's own guild.
 */
#include "game/display/popup/main/GuildInvitePopup.h"

#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/display/makeRoomFor.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/GuildLogic.h"
#include "lib/L.h"

const Announce<GuildInvitePopup> announced{{.key = "guild_invite"}};

void GuildInvitePopup::onCreated()
{
    onTap(part("btn_invite"), "btn_click1", [this] { invite(); });
    makeRoomFor(text_input_nickname);
}

void GuildInvitePopup::onActivated()
{
    text_input_nickname.setText("");
    part<TextField>("text_cur_info")
        .setText(L::g("UI_POPUP_GUILD_INVITE_TEXT_MSG_CURRENT_GUILD", GameData::player->guild_name));
}

void GuildInvitePopup::invite()
{
    const std::string name = text_input_nickname.text();
    if (name.empty()) return SimplePopup::load(L::g("UI_POPUP_GUILD_INVITE_TEXT_SIMPLE_POPUP_INPUT_USER_NAME"));
    // The popup closes in the callback and not here, so the typed name stays in the field until
    // then. whileAlive guards the callback because it uses `this`.
    GuildLogic::inviteUser(name, whileAlive([this] { close(); }));
}
