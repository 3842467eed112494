/*
 * Shows the clan of the player's guild and opens the popups for its buffs, ranking, notice and
 * board. load() requests the clan data first and opens the page from the callback. onChanged()
 * redraws the page from ClanData and GuildData and renews the watch on the guild's countdown,
 * which calls updateBuff() to redraw just the buff part. Two clan records are in use: myClan
 * decides whether the player is the broadcaster, while guildClan supplies the texts and the
 * attendance that the buffs depend on.
 */
#include "game/display/page/sub/ClanPage.h"

#include "game/common/data/ImageResource.h"
#include "game/data/ClanData.h"
#include "game/data/GameData.h"
#include "game/data/GuildData.h"
#include "game/data/bean/Player.h"
#include "game/display/CDrovutil.h"
#include "game/display/popup/main/BufPopup.h"
#include "game/display/popup/main/ClanBoardPopup.h"
#include "game/display/popup/main/ClanNoticePopup.h"
#include "game/display/popup/main/ClanRankPopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/ClanLogic.h"
#include "lib/L.h"
#include "platform/TimeUtil.h"

const Announce<ClanPage> announced{{.key = "clan_main", .level = 3, .back_to = "frame", .back_key = false}};

namespace {

bool isBroadcaster()
{
    return ClanData::myClan && ClanData::myClan->master_id == GameData::player->id;
}

/// Returns whether the broadcaster has checked in today. Otherwise the guilds of the clan can't start their buffs.
bool hasAttended()
{
    return ClanData::guildClan && ClanData::guildClan->attendance > 0;
}

void attend()
{
    // This check also ensures that myClan is set, so the next line can read it.
    if (!isBroadcaster()) return SimplePopup::load(L::g("UI_PAGE_CLAN_TEXT_SIMPLE_POPUP_ONLY_BJ_ENABLE"));
    if (ClanData::myClan->attendance > 0)
        return SimplePopup::load(L::g("UI_PAGE_CLAN_TEXT_SIMPLE_POPUP_DAILY_ONCE_ENABLE"));
    ClanLogic::doAttendance();
}

void openBoard()
{
    // A guild id of 0 or less counts as having no guild.
    if (GameData::player->guild_id <= 0)
        return SimplePopup::load(L::g("UI_PAGE_CLAN_TEXT_SIMPLE_POPUP_ONLY_CLAN_ENABLE"));
    ClanBoardPopup::load();
}

} // namespace

void ClanPage::load()
{
    ClanLogic::reqClanInfo([] { open<ClanPage>(); });
}

void ClanPage::onCreated()
{
    onTap(part("btn_buf"), "btn_click1", [] {
        // Missing attendance doesn't disable the button. A tap then explains what is needed
        // instead of opening the popup.
        if (hasAttended())
            Popup::open<BufPopup>();
        else
            SimplePopup::load(L::g("UI_CONST_MESSAGE_TEXT_MSG_attendance_is_needed"));
    });
    onTap(part("btn_rank"), "btn_click1", &ClanRankPopup::load);
    onTap(part("btn_attendance"), "btn_click1", attend);
    onTap(part("btn_notice"), "btn_click1", [] { Popup::open<ClanNoticePopup>(); });
    onTap(part("btn_board"), "btn_click1", openBoard);
}

void ClanPage::onChanged()
{
    // Without a guild clan, a default Clan is drawn, so the fields are overwritten and don't keep
    // the texts of an earlier clan.
    const Clan clan = ClanData::guildClan ? *ClanData::guildClan : Clan();
    part<TextField>("text_clan_name").setText(clan.name);
    part<TextField>("text_bj_last").setText(clan.last_login > 0 ? TimeUtil::yyyyMMdd(clan.last_login) : "");
    part<TextField>("notice.text_notice").setText(clan.notice);
    ImageResource::showFrom(part("instBJPic"), clan.image);
    part<Button>("btn_notice").enable(isBroadcaster());

    const auto guild = GuildData::guild;
    // The watch is taken anew on each change, so that the ticks come from the guild that is
    // current now. Without a guild, an empty Registration replaces the old one.
    ticks_ = guild ? guild->buf_remain.watch({this, &ClanPage::updateBuff}) : Registration();
    updateBuff();
}

/// Shows the guild's current buff, and enables the button for a new one if the player can start it.
void ClanPage::updateBuff()
{
    // Guild data that is still held is ignored once the player's guild id is no longer positive.
    const auto guild = GameData::player->guild_id > 0 ? GuildData::guild : nullptr;
    const int left = guild ? guild->buf_remain.count : 0;
    // Either sign is enough: time left on the countdown, or a type other than 0. With type 2 and 0
    // seconds left, the buff still counts as running.
    const bool runs = guild && (left > 0 || guild->buf_type != 0);
    part<DisplayObject>("instNoBuf").visible = !runs;
    part<TextField>("text_count").setText(std::to_string(guild ? guild->buf_count : 0));
    text_state1.setText(runs ? L::g("UI_PAGE_CLAN_TEXT_MSG_NOW_BUFF", ClanData::getTypeStr(guild->buf_type)) : "");
    text_state2.setText(runs ? CDrovutil::ConvertTimeString(left) : "");
    // Starting a buff takes a guild, a grade of at least Master, no time left on the current buff
    // and at least one buff in stock. Attendance isn't part of this condition: it changes the
    // button's look, and the tap handler checks it.
    part<Button>("btn_buf").enable(guild && GuildData::guild_player.grade >= GuildMember::Master && left <= 0 &&
                                   guild->buf_count > 0);
    part<Button>("btn_buf").setLook(hasAttended() ? "confirm" : "early");
}
