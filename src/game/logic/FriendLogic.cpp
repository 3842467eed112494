/*
 * Loads the list of friends in two steps: Mirrin supplies the user ids, then the game server
 * receives them and its answer replaces the stored list. Gifts and invitations compare the
 * player's points before and after the action, and the difference decides what the toast says.
 */
#include "game/logic/FriendLogic.h"

#include "game/Ui.h"
#include "game/data/FriendData.h"
#include "game/data/GameData.h"
#include "game/data/MirrinPlayer.h"
#include "game/data/bean/Player.h"
#include "game/logic/Action.h"
#include "game/logic/ItemLogic.h"
#include "lib/L.h"

namespace {

// Passed to `stateBefore()` and called again after the answer, so that both readings come from the
// same place.
int friendPoints()
{
    return FriendData::playerMirrin.friend_point;
}

/// Creates a question to the game server about the player's friends from Mirrin, for example about their gifts.
Question friendsAmong(const std::string& user_ids)
{
    Question question("mirrin/MirrinList");
    question.asPost()
        .with("data", user_ids)
        .storing({.replaces = {"mirrin_friend_list"}})
        .withoutCover()
        .hidingRefusals();
    return question;
}

/// Creates an action on a friend. If the server refuses, the list of friends is outdated and is reloaded.
Action onFriend(const char* path, const bean::MirrinFriend& friend_)
{
    Action action(path);
    action.with("target", friend_.friend_id).with("uid", friend_.uid).whenRefused(&FriendLogic::reqMirrinList);
    return action;
}

} // namespace

void FriendLogic::reqMirrinList()
{
    // The list is reloaded when a friend can receive the next gift. For several friends, this can happen at the same
    // time. One request is enough.
    if (MirrinPlayer::isAsking()) return;
    // Without ids from Mirrin, nothing is sent and the stored list stays as it is.
    MirrinPlayer::requestFriend([](const std::string* user_ids) {
        if (user_ids) friendsAmong(*user_ids).inBackground().send();
    });
}

void FriendLogic::reqMirrinListOpen(Then<> loaded)
{
    // Covers only the wait for Mirrin. The callback must remove the cover on both paths, so it
    // does so before it looks at the ids. Without ids, the player sees a message and `loaded`
    // isn't called.
    ui().addLoading();
    MirrinPlayer::requestFriend([loaded = std::move(loaded)](const std::string* user_ids) {
        ui().removeLoading();
        if (!user_ids) return ui().tell(L::g("UI_MIRRIN_TEXT_NO_FRIENDS"));
        friendsAmong(*user_ids).send(loaded);
    });
}

void FriendLogic::doGift(const bean::MirrinFriend& to)
{
    Action action = onFriend("mirrin/doGift", to);
    const auto bp = action.stateBefore([] { return GameData::player->bp; });
    const auto points = action.stateBefore(friendPoints);
    action.send([=] {
        // Each value can rise without the other. If `bp` goes from 10 to 11 while the points stay
        // at 200, only `has_more_bp` is true, and the toast is the one ending in
        // `GIFT_FRIEND_FULL`.
        const bool has_more_bp = GameData::player->bp > *bp, has_more_points = friendPoints() > *points;
        ui().toast(L::g(has_more_bp && has_more_points ? "UI_FRIEND_LOGIC_TEXT_TOAST_SEND_GIFT"
                        : has_more_bp                  ? "UI_FRIEND_LOGIC_TEXT_TOAST_SEND_GIFT_FRIEND_FULL"
                        : has_more_points              ? "UI_FRIEND_LOGIC_TEXT_TOAST_SEND_GIFT_FULL"
                                                       : "UI_FRIEND_LOGIC_TEXT_TOAST_SEND_GIFT_ALL_FULL"));
    });
}

void FriendLogic::doRecv(const bean::MirrinFriend& from)
{
    Action action = onFriend("mirrin/doGetGift", from);
    const auto points = action.stateBefore(friendPoints);
    // Shows the gain and not the total: 40 points before and 45 after give 5.
    action.send([points] { ui().toast(L::g("UI_FRIEND_LOGIC_TEXT_TOAST_GET_GIFT", friendPoints() - *points)); });
}

void FriendLogic::doInvite(const bean::MirrinFriend& guest)
{
    Action action("mirrin/doInvite");
    const auto points = action.stateBefore(friendPoints);
    // The name is copied, because `guest` is a reference that may no longer be valid when the
    // answer arrives. Unlike the gifts, an invitation doesn't reload the friends after a refusal.
    action.with("target", guest.friend_id).send([points, name = guest.friend_name] {
        const bool brings_points = friendPoints() > *points;
        ui().toast(L::g(
            brings_points ? "UI_FRIEND_LOGIC_TEXT_TOAST_INVITED" : "UI_FRIEND_LOGIC_TEXT_TOAST_INVITED_ONLY", name));
    });
}

void FriendLogic::doInviteReward(int reward_id)
{
    Action("mirrin/doGetInviteReward").with("idx", reward_id).ifLost(Retry::UntilRefused).send([] {
        ui().toast(L::g("UI_FRIEND_LOGIC_TEXT_TOAST_INVITE_REWARD"));
    });
}

void FriendLogic::buy(int item_id, int count, int price)
{
    Action("mirrin/doBuy").with("item_id", item_id).with("count", count).atPrice(price).send(ItemLogic::bought);
}
