/*
 * Shows a guild member and the actions that the player's rank allows. A table connects each button
 * with its question and its request, and onCreated turns the rows into handlers. onActivated
 * stores the member, who must not be null, and BuildActivated fills in the texts and passes on
 * whether the member is absent. offerActions then decides which buttons can be used.
 */
#include "game/display/popup/main/GuildMemberInfo.h"

#include "game/data/GameData.h"
#include "game/data/GuildData.h"
#include "game/data/bean/Player.h"
#include "game/display/PageGuildLobby/LastSeen.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/logic/GuildLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"
#include "platform/TimeUtil.h"

const Announce<GuildMemberInfo> announced{{.key = "guild_member"}};

namespace {

const struct {
    const char *button, *question;
    void (*act)(int player_id);
    // Set for the exclusion, after which there is no member left to show.
    bool closes = false;
} actions[] = {
    {"btn_up", "UI_POPUP_GUILD_MEMBER_TEXT_DECIDE_POPUP_DO_MEMBER_UPGRADE", &GuildLogic::doUpgrade},
    {"btn_down", "UI_POPUP_GUILD_MEMBER_TEXT_DECIDE_POPUP_DO_MEMBER_DEGRADE", &GuildLogic::doDowngrade},
    {"btn_ex", "UI_POPUP_GUILD_MEMBER_TEXT_DECIDE_POPUP_DO_MEMBER_EXILE", &GuildLogic::doExile, true},
    {"btn_auth", "UI_POPUP_GUILD_MEMBER_TEXT_DECIDE_POPUP_DO_MASTER_AUTH", &GuildLogic::doAuth},
    {"btn_auth_m", "UI_POPUP_GUILD_MEMBER_TEXT_DECIDE_POPUP_DO_SUCCEEDING", &GuildLogic::doAuthSe},
};

const char* nameOf(int grade)
{
    return grade == GuildMember::Master ? "UI_POPUP_GUILD_MEMBER_TEXT_MSG_GUILDMASTER"
           : grade == GuildMember::Vice ? "UI_POPUP_GUILD_MEMBER_TEXT_MSG_GUILD_VICE"
                                        : "UI_POPUP_GUILD_MEMBER_TEXT_MSG_MEMBER";
}

} // namespace

void GuildMemberInfo::onCreated()
{
    // The handlers keep references to the rows. This works because the table is static and
    // outlives the loop.
    for (const auto& action : actions)
        onTap(part(action.button), "btn_click1", [this, &action] {
            DecidePopup::load(L::g(action.question), [this, &action] {
                // The popup closes before member_ is read, so closing must not clear member_.
                if (action.closes) close();
                action.act(member_->player_id);
            });
        });
}

void GuildMemberInfo::onActivated(std::shared_ptr<GuildMember> member)
{
    member_ = std::move(member);
    BuildActivated();
}

void GuildMemberInfo::BuildActivated()
{
    const LastSeen seen(*member_);
    const std::pair<const char*, std::string> texts[] = {
        {"text_name", member_->player_name},
        {"text_level", L::g("UI_TEXT_LEVEL", member_->player_level)},
        {"text_grade", L::g(nameOf(member_->grade))},
        {"text_join", L::g("UI_POPUP_GUILD_MEMBER_TEXT_MSG_JOIN_DAY", TimeUtil::yyyyMMdd(member_->join_at))},
        {"text_con", StringUtil::commaInt(member_->contribution)},
        {"text_last", seen.text},
    };
    for (const auto& [name, text] : texts) part<TextField>(name).setText(text);
    part<TextField>("text_last").setColor(seen.color());
    // The frames run from the highest rank down: the master gets frame 1, and a grade one lower
    // gets frame 2.
    part<Clip>("icon").stopAt(GuildMember::Master + 1 - member_->grade);
    offerActions(seen.is_absent);
}

/// Offers to promote, demote or exclude members who have a lower rank in the guild than the player. The master can also
/// hand over the guild. The vice master can take over the guild from an absent master.
void GuildMemberInfo::offerActions(bool is_absent)
{
    const int own = GuildData::guild_player.grade, grade = member_->grade;
    // The player's own entry is excluded, so nobody can promote, demote or exclude themselves
    // here.
    const bool is_player = member_->player_id == GameData::player->id, is_below = !is_player && grade < own;
    const bool may_succeed = is_absent && own == GuildMember::Vice;
    // A master who looks at a vice master can demote, exclude or hand over, but not promote. A
    // vice master who looks at an ordinary member can promote or exclude.
    const std::pair<const char*, bool> offers[] = {
        {"btn_up", is_below && grade != GuildMember::Vice},
        {"btn_down", is_below && grade != GuildMember::Member},
        {"btn_ex", is_below},
        {"btn_auth", !is_player && own == GuildMember::Master},
    };
    for (const auto& [name, is_offered] : offers) {
        // The button for taking over replaces these four. Otherwise all four stay visible, and
        // those that don't apply are disabled.
        part<Button>(name).visible = !may_succeed;
        part<Button>(name).enable(is_offered);
    }
    part<Button>("btn_auth_m").visible = may_succeed;
    part<DisplayObject>("insMe").visible = is_player;
}
