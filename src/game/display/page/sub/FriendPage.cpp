/*
 * Shows the player's gift and invitation counts, the friends and the rewards. load() requests the
 * friends first and opens the page from the callback. onActivated() stores the friend list in
 * friends_, and onChanged() draws from there, so the order stays the same until the next
 * activation. The gift countdown calls showGifts() on its own, which updates the gift texts
 * without refilling the list.
 */
#include "game/display/page/sub/FriendPage.h"

#include "game/display/CDrovutil.h"
#include "game/display/PageFriend/FriendRewardSlot.h"
#include "game/display/PageFriend/MirrinFriendSlot.h"
#include "game/display/page/sub/ShopPage.h"
#include "game/logic/FriendLogic.h"
#include "lib/StringUtil.h"

const Announce<FriendPage> announced{{.key = "friend", .level = 2, .back_to = "frame", .back_key = false}};

void FriendPage::load()
{
    FriendLogic::reqMirrinListOpen([] { open<FriendPage>(); });
}

void FriendPage::onCreated()
{
    onTap(part("btn_friend_shop"), "btn_click1", [] { Page::open<ShopPage>(ShopTab::FriendPoints); });
    ticks_ = FriendData::playerMirrin.gift_update_remain.watch({this, &FriendPage::showGifts});
}

void FriendPage::onActivated()
{
    friends_ = FriendData::getAllFriendList();
    list.toTop();
    onChanged();
}

void FriendPage::onChanged()
{
    constexpr std::size_t places = 4;

    const PlayerMirrin& own = FriendData::playerMirrin;
    part<TextField>("text_friend_point").setText(StringUtil::outOf(own.friend_point, own.friend_point_max));
    part<TextField>("text_invite_count").setText(StringUtil::outOf(own.invite_count, own.invite_count_max));
    showGifts();
    list.fill(friends_, &MirrinFriendSlot::Build);
    const auto rewards = FriendData::getRewardList();
    // The names of the slots count from 1. With two rewards, insSlot3 and insSlot4 are built with
    // a null pointer rather than skipped.
    for (std::size_t i = 0; i < places; ++i)
        part<FriendRewardSlot>("insSlot" + std::to_string(i + 1)).Build(i < rewards.size() ? rewards[i] : nullptr);
}

void FriendPage::showGifts()
{
    const PlayerMirrin& own = FriendData::playerMirrin;
    const int remain = own.gift_update_remain.count;
    part<TextField>("text_gift").setText(StringUtil::outOf(own.gift_point, own.gift_point_max));
    insMCGiftRemain.visible = remain > 0;
    insMCGiftRemain.part<TextField>("text_remain").setText(CDrovutil::ConvertTimeMinSecString(remain));
}
