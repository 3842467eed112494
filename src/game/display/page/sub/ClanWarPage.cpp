/*
 * Fills the lobby of the clan war from the messages and the war entry in ClanData. load()
 * authenticates with the conquest server before it opens the page. Activation draws what is
 * already known, then requests the messages and the clan details; the same two requests run again
 * when clanwar_refresh_timer completes while the page is shown. onChanged() does the drawing and
 * sends no requests itself.
 */
#include "game/display/page/sub/ClanWarPage.h"

#include "game/data/ClanData.h"
#include "game/data/Conquest.h"
#include "game/display/page/pop/CQPage.h"
#include "game/display/page/pop/ClanWarVsPage.h"
#include "game/display/popup/main/FuncDescPopup.h"
#include "game/logic/GuildWarLogic.h"
#include "game/logic/TownLogic.h"

const Announce<ClanWarPage> announced{{.key = "clanwar", .level = 4, .back_key = false}};

namespace {

constexpr int clan_war_help = 10;

/// The server's texts about the war, each with its text field and its icon.
constexpr struct {
    // `key` looks up the server's text and `text` names the field that shows it. `icon` names the
    // picture that is hidden while the text is empty, or is null for a line without a picture.
    const char *key, *text, *icon;
} lines[] = {
    {"battle_time", "text_title", nullptr},      {"first_place", "text_first", "instFirIcon"},
    {"second_place", "text_sec", "instSecIcon"}, {"third_place", "text_third", "instThirdIcon"},
    {"mvp", "text_mvp", "instMvpIcon"},          {"pop", "text_fav", "instFavIcon"},
};

} // namespace

void ClanWarPage::load()
{
    GuildWarLogic::doAuthClan([] { open<ClanWarPage>(); });
}

void ClanWarPage::onCreated()
{
    refreshes_ = GuildWarLogic::clanwar_refresh_timer.complete.watch([this] {
        // The watch isn't dropped when the page is left, so the timer can complete while the page
        // is hidden. Nothing is requested then.
        if (!shown()) return;
        TownLogic::doReqClanWarMsgList(); // reloads the texts about the war, which may be over
        GuildWarLogic::doReloadClanDetail();
    });
    onTap(part("btn_help"), "btn_click1", [] { Popup::open<FuncDescPopup>(clan_war_help); });
    onTap(part("btn_vs"), "btn_click1", [] { open<ClanWarVsPage>(); });
    onTap(part("btn_join"), "btn_click1", [] { Page::open<CQPage>(Conquest::OfClans); });
}

void ClanWarPage::onActivated()
{
    onChanged();
    TownLogic::doReqClanWarMsgList();
    GuildWarLogic::doReloadClanDetail();
}

void ClanWarPage::onDeactivated()
{
    GuildWarLogic::clanwar_refresh_timer.setCount(0);
}

void ClanWarPage::onChanged()
{
    constexpr int message = 1, match = 2;

    for (const auto& [key, text, icon] : lines) {
        const std::string told = ClanData::getClanMsg(key);
        part<TextField>(text).setText(told);
        if (icon) part<DisplayObject>(icon).visible = !told.empty();
    }
    const ClanWarEntry& entry = ClanData::war;
    part<Button>("btn_join").enable(entry.player_state == ClanWarEntry::Open);
    const std::string told = ClanData::getClanMsg("no_msg");
    // The status clip appears if there is a match or a message, and a match takes precedence. With
    // clan1 set, the match frame is chosen even if `no_msg` has a text; with both empty, the clip
    // is hidden.
    instStatus.visible = !entry.clan1.empty() || !told.empty();
    instStatus.stopAt(entry.clan1.empty() ? message : match);
    instStatus.part<TextField>("text_msg").setMarkup(told);
    instStatus.part<TextField>("text_vs1").setText(entry.clan1);
    instStatus.part<TextField>("text_vs2").setText(entry.clan2);
    instStatus.part<TextField>("text_vs3").setText(entry.clan3);
}
