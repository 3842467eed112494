/*
 * Shows a guild's data with the one button that fits the mode. onActivated stores the guild and
 * the mode, and Build fills in the popup from them, so the guild must not be null. Joining goes
 * straight to the request or to a password popup, while leaving and dissolving share decide, which
 * asks first.
 */
#include "game/display/popup/main/GuildDetailInfoPopup.h"

#include <algorithm>

#include "game/Setting.h"
#include "game/data/GuildData.h"
#include "game/display/page/sub/GuildLobbyPage.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/display/popup/main/GuildSendPassPopup.h"
#include "game/logic/GuildLogic.h"
#include "lib/L.h"
#include "platform/TimeUtil.h"

const Announce<GuildDetailInfoPopup> announced{{.key = "guild_detail_info"}};

namespace {

/// Returns how many conquests the guild has won and lost, or "" in editions without conquests.
std::string conquestsOf(const Guild& guild)
{
    if (!Setting::IS_OSTREL) return "";
    // The sum is a double, so the division below keeps its fraction and large counts can't
    // overflow an int.
    const double wars = double(guild.win) + guild.lose;
    // Rounds down: 2 wins and 1 defeat give 66. A guild without conquests gets 0 instead of a
    // division by zero.
    const int percent = wars > 0 ? int(guild.win / wars * 100) : 0;
    return L::g("UI_POPUP_GUILD_INFO_TEXT_MSG_GUILD_WAR_INFO", guild.win, guild.lose, percent);
}

} // namespace

void GuildDetailInfoPopup::onCreated()
{
    onTap(part("btn_join"), "btn_click1", [this] { join(); });
    onTap(part("btn_exit"), "btn_click1",
          [this] { decide("UI_POPUP_GUILD_INFO_TEXT_DECIDE_POPUP_DO_GUILD_EXIT", &GuildLogic::doExit); });
    onTap(part("btn_break"), "btn_click1",
          [this] { decide("UI_POPUP_GUILD_INFO_TEXT_DECIDE_POPUP_DO_GUILD_BREAK", &GuildLogic::doBreak); });
}

void GuildDetailInfoPopup::onActivated(std::shared_ptr<Guild> guild, Mode mode)
{
    guild_ = std::move(guild);
    mode_ = mode;
    Build();
}

void GuildDetailInfoPopup::onChanged()
{
    const auto found = std::ranges::find(GuildData::search_list, guild_->id, &Guild::id);
    // The search list may hold a newer object for the same guild. If the guild isn't in the list,
    // or the player came to leave or dissolve it, the popup keeps the object it was given.
    if (mode_ == Join && found != GuildData::search_list.end()) guild_ = *found;
    Build();
}

void GuildDetailInfoPopup::Build()
{
    part<DisplayObject>("btn_exit").visible = mode_ == Leave;
    part<DisplayObject>("btn_break").visible = mode_ == Dissolve;
    part<DisplayObject>("btn_join").visible = mode_ == Join;
    part<DisplayObject>("insLock").visible = guild_->is_public <= 0;
    part<Clip>("instIconGuildGrade").stopAt(guild_->grade);

    const std::pair<const char*, std::string> texts[] = {
        {"text_guild_name", guild_->name},
        {"text_person_count", std::to_string(guild_->cur_member) + "/" + std::to_string(guild_->max_member)},
        {"text_master_name", guild_->leaders()},
        {"text_birth_day", L::g("UI_POPUP_GUILD_INFO_TEXT_MSG_GUILD_CREATE_AT", TimeUtil::yyyyMMdd(guild_->create_at))},
        {"text_winlose", conquestsOf(*guild_)},
        {"text_money_bonus2", L::g("UI_GUILD_DETAIL_POPUP_TEXT_MSG_TAX", guild_->benefit)},
        {"text_guild_desc", guild_->intro},
    };
    for (const auto& [name, text] : texts) part<TextField>(name).setText(text);
}

void GuildDetailInfoPopup::join()
{
    // A public guild needs no password, so an empty one is sent. For other guilds,
    // GuildSendPassPopup gets the id and takes over.
    if (guild_->is_public > 0)
        GuildLogic::join(guild_->id, "", GuildLobbyPage::enter);
    else
        Popup::open<GuildSendPassPopup>(guild_->id);
}

void GuildDetailInfoPopup::decide(const char* question, void (*action)())
{
    // The action takes no guild, so guild_ has no influence on it. The popup stays open behind the
    // question and closes after the action has been called.
    DecidePopup::load(L::g(question), [this, action] {
        action();
        close();
    });
}
