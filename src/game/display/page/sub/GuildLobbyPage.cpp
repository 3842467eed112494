/*
 * Draws the guild held in `GuildData` and keeps it current while the page is open. `onActivated()`
 * first draws what is already in memory, then requests the guild and starts a timer that refreshes
 * it until `onDeactivated()`. Changed data arrives through `onChanged()`, which runs
 * `BuildActivated()` again. The gift countdown has its own watch, so a tick redraws the gift
 * fields without refilling the member list.
 */
#include "game/display/page/sub/GuildLobbyPage.h"

#include <algorithm>

#include "game/Setting.h"
#include "game/data/Conquest.h"
#include "game/data/GameData.h"
#include "game/data/GuildData.h"
#include "game/display/CDrovutil.h"
#include "game/display/page/sub/GuildPage.h"
#include "game/display/page/sub/GuildWarJoinPage.h"
#include "game/display/popup/main/FuncDescPopup.h"
#include "game/display/popup/main/GuildDetailInfoPopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/GuildLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<GuildLobbyPage> announced{{.key = "guild_lobby",
                                          .level = 2,
                                          .back_to = "frame",
                                          .tracked_as = "길드로비(길드원 목록) 화면",
                                          .tracked_twice = true}};

namespace {

constexpr int guild_help = 7;

// Sorts a copy, so `GuildData::member_list` keeps its order. The sort is stable and descending:
// grades 1, 3, 1 become 3, 1, 1, and the two members of grade 1 stay in their earlier order.
std::vector<std::shared_ptr<GuildMember>> membersByGrade()
{
    auto members = GuildData::member_list;
    std::ranges::stable_sort(members, std::greater(), &GuildMember::grade);
    return members;
}

} // namespace

void GuildLobbyPage::enter()
{
    // `guild_make` and `clan_guild_make` are the founding popups of the two editions. Both are
    // named here, so the edition needn't be checked.
    for (const char* popup : {"guild_detail_info", "guild_make", "clan_guild_make"}) GameView::unloadPopupByKey(popup);
    open<GuildLobbyPage>();
}

void GuildLobbyPage::onCreated()
{
    leaving_ = GuildLogic::has_left.watch([this](bool was_wanted) {
        // A player who wanted to leave goes to the guild list from wherever they are. Otherwise
        // the page changes only if the lobby is on screen, so that nothing else is interrupted.
        if (was_wanted || shown()) GuildPage::load();
    });
    onTap(part("btn_guild_grade_info"), "btn_click1", [] {
        if (!GuildData::guild) return; // the player has just left the guild
        const bool is_master = GuildData::guild_player.grade == GuildMember::Master;
        Popup::open<GuildDetailInfoPopup>(GuildData::guild,
                                          is_master ? GuildDetailInfoPopup::Dissolve : GuildDetailInfoPopup::Leave);
    });
    onTap(part("btn_ready_guild_battle"), "btn_click1", [this] {
        const auto lookAgain = [this] { // reloads the guild, because members may have joined or left
            if (shown()) GuildLogic::requestCurrGuild();
        };
        // The conquest lobby calls `lookAgain` when it is closed, which may be long after this
        // tap. Hence `whileAlive()` around the callback, and the test of `shown()` inside it.
        if (Setting::IS_OSTREL && GameData::guildwar.chkGcqMain()) return GuildWarJoinPage::load(whileAlive(lookAgain));
        SimplePopup::load(L::g(Setting::IS_OSTREL ? "UI_PAGE_GUILDWAR_JOIN_TEXT_MSG_NONE"
                                                  : "UI_PAGE_GUILD_LOBBY_TEXT_SIMPLE_POPUP_BATTLE_PREPARE"));
    });
    onTap(part("btn_manage"), "btn_click1",
          [] { GameView::loadPopup(Setting::IS_OSTREL ? "clan_guild_manage" : "guild_manage"); });
    onTap(part("btn_invite"), "btn_click1", [] { GameView::loadPopup("guild_invite"); });
    onTap(part("btn_help"), "btn_click1", [] { Popup::open<FuncDescPopup>(guild_help); });
    ticks_ = GuildData::guild_player.gift_update_remain.watch({this, &GuildLobbyPage::makeGiftPoint});
}

void GuildLobbyPage::onActivated()
{
    constexpr double pause = 15'000;

    BuildActivated();
    GuildLogic::requestCurrGuild();
    refreshes_ = Clock::every(pause, &GuildLogic::refreshCurrGuild);
}

void GuildLobbyPage::onDeactivated()
{
    // Without this, the timer would go on refreshing the guild behind other pages.
    refreshes_.cancel();
}

void GuildLobbyPage::BuildActivated()
{
    // The gifts, the members and the officers' buttons don't need `GuildData::guild`, so they are
    // drawn before the early return below.
    makeGiftPoint();
    list.fill(membersByGrade(), &CSlotGuildPlayer::Build);
    // Relies on the order of the grades: everyone from `Vice` upwards counts as an officer.
    const bool is_officer = GuildData::guild_player.grade >= GuildMember::Vice;
    for (const char* button : {"btn_manage", "btn_invite"}) part<Button>(button).enable(is_officer);

    const auto guild = GuildData::guild;
    if (!guild) return;
    const auto grade = guild->model();
    part<TextField>("text_guild_name").setText(guild->name);
    part<TextField>("text_bj_name").setText(Setting::IS_OSTREL ? guild->clan_name : "");
    part<TextField>("text_count").setText(std::to_string(guild->cur_member) + "/" + std::to_string(guild->max_member));
    part<TextField>("text_level").setText(L::g("UI_TEXT_LEVEL", guild->grade));
    part<TextField>("text_welcome").setText(guild->notice);
    part<Clip>("instIconGuildGrade").stopAt(guild->grade);
    instGuage.BuildOn(int(guild->contribution), grade ? grade->next_exp : 0);
    // At the highest grade there is no model for the next one. The gauge and its label are then
    // hidden, which also covers the 0 that stands in for a missing `next_exp`.
    const bool can_rise = GuildData::getModel(guild->grade + 1) != nullptr;
    instGuage.visible = part<DisplayObject>("lbl_next_level").visible = can_rise;
}

void GuildLobbyPage::makeGiftPoint()
{
    const GuildMember& own = GuildData::guild_player;
    const int remain = own.gift_update_remain.count;
    insMCGiftRemain.visible = remain > 0;
    insMCGiftRemain.part<TextField>("text_remain").setText(CDrovutil::ConvertTimeMinSecString(remain));
    part<TextField>("text_gift").setText(StringUtil::outOf(own.gift_point, own.gift_point_max));
}
