/*
 * Lets the player edit the guild's texts and password. onActivated fills in the current notice and
 * introduction but leaves the password empty, and save sends all three fields together.
 */
#include "game/display/popup/main/GuildManagePopup.h"

#include "game/data/GuildData.h"
#include "game/display/makeRoomFor.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/logic/GuildLogic.h"
#include "lib/L.h"

const Announce<GuildManagePopup> announced{{.key = "guild_manage"}};

void GuildManagePopup::onCreated()
{
    onTap(part("btn_ok"), "btn_click1", [this] { save(); });
    onTap(part("btn_cancel"), "btn_click2", [this] { close(); });
    makeRoomFor(text_input_guild_notice);
    makeRoomFor(text_input_guild_desc);
}

void GuildManagePopup::onActivated()
{
    const auto guild = GuildData::guild;
    text_input_password.setText("");
    text_input_guild_notice.setText(guild ? guild->notice : "");
    text_input_guild_desc.setText(guild ? guild->intro : "");
}

/// Asks for confirmation, then saves the changes. The question contains a warning if an empty password would open the
/// guild to everybody.
void GuildManagePopup::save()
{
    // True only if a locked guild would lose its password. A guild that is already public gets the
    // ordinary question, and so does a missing guild.
    const bool opens = GuildData::guild && GuildData::guild->is_public <= 0 && text_input_password.text().empty();
    DecidePopup::load(L::g(opens ? "UI_POPUP_GUILD_MANAGE_TEXT_DECIDE_POPUP_DO_SAVE_OPEN"
                                 : "UI_POPUP_GUILD_MANAGE_TEXT_DECIDE_POPUP_DO_SAVE"),
                      [this] {
                          // The fields are read after the confirmation. The introduction comes
                          // before the notice here; both are strings, so the compiler wouldn't
                          // notice if they were swapped.
                          GuildLogic::modifyGuild(text_input_password.text(), text_input_guild_desc.text(),
                                                  text_input_guild_notice.text(), whileAlive([this] { close(); }));
                      });
}
