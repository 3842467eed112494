#pragma once

#include <functional>
#include <map>
#include <string>

#include "game/data/bean/Mirrin.h"

/// The player's profile and friends in the messenger app Mirrin, loaded through `InterDevice`.
class MirrinPlayer {
public:
    using Friends = std::map<std::string, data::MirrinFriend>; ///< by user id

    static std::string nick_name, user_id, profile_image_url;
    static Friends app_friend_map, friend_map; ///< friends who play the game, and friends who don't

    static void setData(const std::string& login_json);

    /// Loads the friends. `user_ids` are the ids of the friends who play the game, separated by commas, or null if the
    /// platform failed.
    static void requestFriend(std::function<void(const std::string* user_ids)> callback);

    static bool isAsking(); ///< whether `requestFriend()` waits for an answer

    /// Sends an invitation. If sending fails, the player sees the reason.
    static void invite(const std::string& receiver, std::function<void(bool sent)> callback);
};
