#include "game/logic/FriendLogic.h"

#include "game/data/GameData.h"
#include "game/data/MirrinPlayer.h"
#include "game/display/GameView.h"
#include "game/logic/Action.h"
#include "game/logic/ItemLogic.h"

namespace {

void fetchFriends(const std::function<void()>& then)
{
    if (MirrinPlayer::isAsking()) return; // countdowns of many friends may end at once
    GameView::addLoading();
    MirrinPlayer::requestFriend([then](const std::string* user_ids) {
        GameView::removeLoading();
        if (!user_ids) return; // the platform has said why
        Action("mirrin/MirrinList")
            .with("data", *user_ids)
            .asPost()
            .quietly()
            .silently()
            .send([then](const Answer& answer) {
                GameData::update(answer, {.replaces = {"mirrin_friend_list"}});
                then();
            });
    });
}

} // namespace

void FriendLogic::reqMirrinList()
{
    fetchFriends([] {});
}

void FriendLogic::reqMirrinListOpen()
{
    fetchFriends([] { GameView::loadPage("friend"); });
}

void FriendLogic::buy(int item_id, int count, int price)
{
    Action("mirrin/doBuy").with("item_id", item_id).with("count", count).atPrice(price).send(ItemLogic::bought);
}
