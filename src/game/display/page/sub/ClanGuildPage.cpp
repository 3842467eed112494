/*
 * Adds a choice of search kind to the guild list. The chosen tab decides whether a typed name is
 * sent as a guild name or as a streamer name, and which hint the input field shows.
 */
#include "game/display/page/sub/ClanGuildPage.h"

#include "game/logic/GuildLogic.h"
#include "lib/L.h"

const Announce<ClanGuildPage> announced{{.key = "clan_guild", .level = 2, .back_to = "frame", .back_key = false}};

void ClanGuildPage::onCreated()
{
    GuildPage::onCreated();
    tabs.onChosen([this](int) { showKind(); });
}

void ClanGuildPage::onActivated()
{
    GuildPage::onActivated();
    tabs.choose(0);
    // The direct call sets the hint without relying on choose() to run the handler.
    showKind();
}

void ClanGuildPage::request(const std::string& name)
{
    GuildLogic::requestSearch(name, tabs.chosen() == 0 ? GuildLogic::ByGuild : GuildLogic::ByStreamer);
}

void ClanGuildPage::showKind()
{
    text_input_name.setHint(L::g(tabs.chosen() == 0 ? "UI_PAGE_GUILD_CLAN_TEXT_MSG_INPUT_GUILD_NAME"
                                                    : "UI_PAGE_GUILD_CLAN_TEXT_MSG_INPUT_BJ_NAME"),
                            L::getFormat());
}
