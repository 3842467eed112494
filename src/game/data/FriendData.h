#pragma once

#include "game/data/bean/Mirrin.h"
#include "lib/Updater.h"

/// The player's friends from the messenger app Mirrin, friend points, and the rewards for invitations.
class FriendData {
public:
    using Friends = std::vector<std::shared_ptr<bean::MirrinFriend>>;

    static PlayerMirrin playerMirrin;

    static void initRewardModel(const Element& answer);
    static std::vector<std::shared_ptr<const MirrinRewardModel>> getRewardList(); ///< sorted by number of invitations

    static void updatePlayerMirrin(const Element& answer);
    static void updateList(const Element& answer);
    static void renewList(const Element& answer); ///< replaces the friends with those in the answer
    static std::shared_ptr<bean::MirrinFriend> updateOne(const Element& mirrin_friend);
    static std::shared_ptr<bean::MirrinFriend> getFriend(int friend_id);
    static Friends getAllFriendList(); ///< friends with a gift to collect come first, friends to invite last
};
