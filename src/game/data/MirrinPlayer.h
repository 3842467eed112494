#pragma once

#include <functional>
#include <map>
#include <string>

#include "game/data/bean/Mirrin.h"

/// The player's profile and friends on the messenger platform, which answers through the device bridge.
class MirrinPlayer {
public:
    using Friends = std::map<std::string, data::MirrinFriend>; ///< by user id

    static std::string nick_name, user_id, profile_image_url;
    static Friends app_friend_map, friend_map; ///< who play, and who don't yet

    static void setData(const std::string& login_json);

    /// Asks for the friends. Calls back with the ids of those who play, parted by commas; without them when the
    /// platform failed.
    static void requestFriend(std::function<void(const std::string* user_ids)> callback);

    static bool isAsking(); ///< the answer is on its way

    /// Sends an invitation, and tells whether it went out.
    static void invite(const std::string& receiver, std::function<void(bool sent)> callback);
};
