/*
 * Fills a row with one reward and compares it with the player's own invitation record to choose
 * the look and the button. Exactly one of the two buttons is visible, and both send the same
 * request.
 */
#include "game/display/PageFriend/FriendRewardSlot.h"

#include "game/common/data/ImageResource.h"
#include "game/data/FriendData.h"
#include "game/display/onTap.h"
#include "game/logic/FriendLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"
#include "platform/TextField.h"

const Announce<FriendRewardSlot> announced;

FriendRewardSlot::FriendRewardSlot(const ArtNode& art) : Clip(art)
{
    for (Button* button : {&btn_get, &btn_early})
        onTap(*button, "btn_click1", [this] { FriendLogic::doInviteReward(reward_->id); });
}

void FriendRewardSlot::Build(const std::shared_ptr<const MirrinRewardModel>& reward)
{
    reward_ = reward;
    visible = reward != nullptr;
    if (!reward) return;

    const PlayerMirrin& own = FriendData::playerMirrin;
    const bool is_taken = own.hasTaken(*reward), is_earned = own.invite_count >= reward->invite_count;
    part<Panel>("instBg").setLook(is_earned ? "row-chosen" : "row");
    ImageResource::show(part("img"), "images", reward->image, "png");
    part<TextField>("text_invite").setText(StringUtil::commaInt(reward->invite_count));
    part<TextField>("text_name").setText(reward->reward_name);
    part<TextField>("text_count").setText("x" + StringUtil::commaInt(reward->reward_count));
    // A taken reward keeps `btn_get` even if the count is below the goal. It is then disabled and
    // labelled as done.
    btn_get.visible = is_earned || is_taken;
    btn_early.visible = !btn_get.visible;
    btn_get.enable(!is_taken);
    btn_get.setLabel(
        L::g(is_taken ? "UI_PAGE_GACHA_IMAGE_BTN_DISABLE_EVENT_REWARD_DONE" : "UI_POPUP_PREMIUM_IMAGE_BTN_DO_REWARD"));
}
