/*
 * Shows one guild member with buttons for gifts and details. The handlers are set once and read
 * `member_` when tapped, so `Build` must have run before. The countdown `gift_remain` drives the
 * send button through `updateRemain`, both on each change and once at the end of `Build`.
 */
#include "game/display/PageGuildLobby/CSlotGuildPlayer.h"

#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/display/CDrovutil.h"
#include "game/display/PageGuildLobby/LastSeen.h"
#include "game/display/onTap.h"
#include "game/display/popup/main/GuildMemberInfo.h"
#include "game/logic/GuildLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<CSlotGuildPlayer> announced;

CSlotGuildPlayer::CSlotGuildPlayer(const ArtNode& art) : Clip(art)
{
    onTap(btn_recv, "get_some", [this] { GuildLogic::doGetGift(member_->player_id); });
    onTap(btn_send, "get_some", [this] { GuildLogic::doSendGift(member_->player_id); });
    onTap(part("btn_detail"), "btn_click1", [this] { Popup::open<GuildMemberInfo>(member_); });
}

void CSlotGuildPlayer::Build(const std::shared_ptr<GuildMember>& member)
{
    const bool is_player = member->player_id == GameData::player->id;
    const LastSeen seen(*member);
    TextField& text_login_time = part("text_login_time");

    member_ = member;
    part<Panel>("insBg").setLook(is_player ? "row-chosen" : "row");
    // The icon's frames run from the highest grade down: `Master` gives frame 1, the grade below
    // it frame 2.
    part<Clip>("instIconGrade").stopAt(GuildMember::Master + 1 - member->grade);
    part<TextField>("text_level").setText(std::to_string(member->player_level));
    part<TextField>("text_name").setText(member->player_name);
    part<TextField>("text_contribution")
        .setText(L::g("UI_CSLOT_GUILD_PLAYER_TEXT_IMAGE_TEXT_CONTRIBUTION") + ": " +
                 StringUtil::commaInt(member->contribution));
    text_login_time.setText(seen.text);
    text_login_time.setColor(seen.color());
    btn_recv.enable(member->recv_state > 0);
    // Players see no gift buttons in their own row.
    btn_recv.visible = btn_send.visible = !is_player;
    // Assigning the registration drops the one for the previous member, whose countdown would
    // otherwise keep updating this row.
    ticks_ = member->gift_remain.watch({this, &CSlotGuildPlayer::updateRemain});
    updateRemain();
}

void CSlotGuildPlayer::updateRemain()
{
    const int remain = member_->gift_remain.count;
    // The button stays locked and shows the remaining time while the count is above 0.
    btn_send.enable(remain <= 0);
    btn_send.setLabel(remain > 0 ? CDrovutil::ConvertTimeMinSecString(remain)
                                 : L::g("UI_CSLOT_GUILD_PLAYER_TEXT_IMAGE_TEXT_SEND_PRESENT"));
}
