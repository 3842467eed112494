/*
 * Collects a password for one guild and hands it to GuildLogic::join(). Each activation stores the
 * guild's id and empties the field, so text typed for one guild isn't left there for the next.
 */
#include "game/display/popup/main/GuildSendPassPopup.h"

#include "game/display/makeRoomFor.h"
#include "game/display/page/sub/GuildLobbyPage.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/GuildLogic.h"
#include "lib/L.h"

const Announce<GuildSendPassPopup> announced{{.key = "guild_send_pass"}};

void GuildSendPassPopup::onCreated()
{
    onTap(part("btn_send"), "btn_click1", [this] { send(); });
    makeRoomFor(text_input_pass);
}

void GuildSendPassPopup::onActivated(int guild_id)
{
    guild_id_ = guild_id;
    text_input_pass.setText("");
}

void GuildSendPassPopup::send()
{
    const std::string password = text_input_pass.text();
    // Returns before close(), so this popup stays open for another try.
    if (password.empty()) return SimplePopup::load(L::g("UI_POPUP_GUILD_PASS_TEXT_SIMPLE_POPUP_INPUT_PASSWORD"));
    GuildLogic::join(guild_id_, password, GuildLobbyPage::enter);
    close();
}
