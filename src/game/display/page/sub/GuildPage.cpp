/*
 * Lists guilds and lets the player search them by name. Activation, the refresh button and a
 * search each send a request through `GuildLogic` and scroll to the top; the rows are filled
 * later, when `onChanged()` reads `GuildData::search_list`.
 */
#include "game/display/page/sub/GuildPage.h"

#include "game/Setting.h"
#include "game/data/GuildData.h"
#include "game/display/PageGuild/CSlotGuild.h"
#include "game/logic/GuildLogic.h"
#include "lib/L.h"

// `load()` passes the same key, "guild", to `GameView::loadPage()`, so the two must change
// together.
const Announce<GuildPage> announced{
    {.key = "guild", .level = 2, .back_to = "frame", .tracked_as = "길드(길드 목록) 화면", .tracked_twice = true}};

void GuildPage::load()
{
    GameView::loadPage(Setting::IS_OSTREL ? "clan_guild" : "guild");
}

void GuildPage::onCreated()
{
    onTap(part("btn_search"), "btn_click1", [this] { search(); });
    text_input_name.on(On::Entered, [this] { search(); });
    // The qualified name bypasses virtual dispatch: a subclass that overrides `onActivated()`
    // still gets this version here.
    onTap(part("btn_refresh"), "btn_click1", [this] { GuildPage::onActivated(); });
    onTap(part("btn_make_guild"), "btn_click1",
          [] { GameView::loadPopup(Setting::IS_OSTREL ? "clan_guild_make" : "guild_make"); });
}

void GuildPage::onActivated()
{
    text_input_name.setText("");
    GuildLogic::requestList();
    list.toTop();
}

void GuildPage::search()
{
    // `request()` is virtual, so a subclass can search differently and keep the input handling.
    request(text_input_name.text());
    list.toTop();
}

void GuildPage::request(const std::string& name)
{
    GuildLogic::requestListByName(name);
}

void GuildPage::onChanged()
{
    list.fill(GuildData::search_list, &CSlotGuild::Build);
    // `searched` is empty until there is a result, so the box doesn't claim too early that there
    // are no guilds. An empty name in it selects the message that no guild exists, a name such as
    // "abc" the one that none was found.
    instBoxMsg.visible = GuildData::searched && GuildData::search_list.empty();
    instBoxMsg.part<TextField>("text_message")
        .setText(L::g(GuildData::searched.value_or("").empty() ? "UI_PAGE_GUILD_IMAGE_NOTICE_THERE_IS_NO_GUILD"
                                                               : "UI_PAGE_GUILD_IMAGE_NOTICE_CANNOT_FIND_GUILD"));
}
