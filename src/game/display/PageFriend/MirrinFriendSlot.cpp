/*
 * Shows one friend and offers either gifts or an invitation, depending on `invite_state`. `Build`
 * must run before a tap, because the buttons work on the stored `model`. A countdown in the model
 * calls `updateRemain` to lock and relabel the send button. An invitation passes through a
 * confirmation, a device check and the messenger before the game's server hears of it.
 */
#include "game/display/PageFriend/MirrinFriendSlot.h"

#include "game/common/data/ImageResource.h"
#include "game/data/MirrinPlayer.h"
#include "game/display/CDrovutil.h"
#include "game/display/onTap.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/FriendLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<MirrinFriendSlot> announced;

namespace {

void invite(const std::shared_ptr<bean::MirrinFriend>& guest)
{
    if (!guest->supported_device) return SimplePopup::load(L::g("UI_PAGE_FRIEND_TEXT_SIMPLE_POPUP_OTHER_DEVICE"));
    // The callback shares ownership of the friend, so it doesn't depend on the row. `doInvite`
    // runs only if the messenger reports the message as sent.
    MirrinPlayer::invite(guest->uid, [guest](bool sent) {
        if (sent) FriendLogic::doInvite(*guest);
    });
}

} // namespace

MirrinFriendSlot::MirrinFriendSlot(const ArtNode& art) : Clip(art)
{
    onTap(btn_send, "btn_click1", [this] { send(); });
    onTap(btn_recv, "btn_click1", [this] { FriendLogic::doRecv(*model); });
    onTap(part("btn_invite"), "btn_click1", [this] { askToInvite(); });
}

void MirrinFriendSlot::Build(const std::shared_ptr<bean::MirrinFriend>& friend_)
{
    const bool plays = friend_->invite_state != bean::MirrinFriend::invitable;

    model = friend_;
    ImageResource::showFrom(part("img"), model->image);
    part<TextField>("text_title").setText(model->friend_name);
    part<TextField>("text_name").setText(plays ? model->name : L::g("UI_PAGE_FRIEND_TEXT_PLAYS_NOT_YET"));
    part<DisplayObject>("btn_invite").visible = !plays;
    btn_send.visible = btn_recv.visible = plays;
    btn_recv.enable(model->recv_state > 0);
    // The new registration replaces the one for the previous friend. The direct call below draws
    // the current value without waiting for a change.
    ticks_ = model->gift_remain.watch({this, &MirrinFriendSlot::updateRemain});
    updateRemain();
}

void MirrinFriendSlot::updateRemain()
{
    const int remain = model->gift_remain.count;
    btn_send.enable(remain <= 0);
    btn_send.setLabel(remain > 0 ? CDrovutil::ConvertTimeMinSecString(remain)
                                 : L::g("UI_CSLOT_GUILD_PLAYER_TEXT_IMAGE_TEXT_SEND_PRESENT"));
}

void MirrinFriendSlot::send() const
{
    // A gift that is still waiting to be received blocks the next one, even after the countdown
    // has ended.
    if (model->send_state > 0) return SimplePopup::load(L::g("UI_PAGE_FRIEND_TEXT_SIMPLE_POPUP_NOT_RECEIVED"));
    FriendLogic::doGift(*model);
}

void MirrinFriendSlot::askToInvite() const
{
    // The name goes into a text with markup, so it is escaped. The popup keeps the friend itself,
    // as the row may show another one by the time the player answers.
    DecidePopup::load(L::g("UI_PAGE_FRIEND_TEXT_DECIDE_POPUP_DO_INVITE", StringUtil::escapeMarkup(model->friend_name)),
                      [guest = model] { invite(guest); });
}
