#pragma once

#include "game/data/bean/Mirrin.h"
#include "lib/Updater.h"

/// Messenger friends who play, the player's friend points, and what invitations earn.
class FriendData {
public:
    using Friends = std::vector<std::shared_ptr<bean::MirrinFriend>>;

    static PlayerMirrin playerMirrin;

    static void initRewardModel(const Element& answer);
    static std::vector<std::shared_ptr<const MirrinRewardModel>> getRewardList(); ///< the first to be earned first

    static void updatePlayerMirrin(const Element& answer);
    static Friends updateList(const Element& answer);
    static void renewList(const Element& answer); ///< whoever it lacks is no friend any more
    static std::shared_ptr<bean::MirrinFriend> updateOne(const Element& mirrin_friend);
    static std::shared_ptr<bean::MirrinFriend> getFriend(int friend_id);
    static Friends getAllFriendList(); ///< waiting gifts first, those to be invited last
};
