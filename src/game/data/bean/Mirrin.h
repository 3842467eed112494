#pragma once

#include <string>

#include "lib/Bean.h"
#include "lib/RemainTimer.h"

namespace data {

/// A friend's profile on Mirrin, a messaging service.
struct MirrinFriend {
    std::string user_id, friend_nickname, nickname, profile_image_url;
    bool message_blocked = false, supported_device = false;
};

} // namespace data

namespace bean {

/// A friend on Mirrin, who already plays the game or can be invited.
struct MirrinFriend : Bean<MirrinFriend> {
    int player_id = 0, friend_id = 0;
    int send_state = 0, recv_state = 0;
    int invite_state = 0; ///< 10 if the friend doesn't play the game yet
    std::string friend_name, game_name;
    RemainTimer gift_remain;
    std::string name, uid;

    static constexpr auto nodes =
        fields<&MirrinFriend::player_id, &MirrinFriend::friend_id, &MirrinFriend::send_state, &MirrinFriend::recv_state,
               &MirrinFriend::invite_state, &MirrinFriend::friend_name, &MirrinFriend::game_name,
               &MirrinFriend::gift_remain, &MirrinFriend::name, &MirrinFriend::uid>();

    static constexpr int invitable = 10;

    std::string image;
    bool message_blocked = false, supported_device = false;
    int order = 0, y = 0;

    MirrinFriend();
    void setData(const Element& mirrin_friend);
    void setMirrinData(const std::string& user_id);       ///< copies name and picture from Mirrin
    void setDummy(const data::MirrinFriend& not_playing); ///< fills the record for a friend who can be invited
};

} // namespace bean

/// A reward for invitations.
struct MirrinRewardModel : Bean<MirrinRewardModel> {
    int id = 0, invite_count = 0;
    std::string image, reward_name;
    int reward_count = 0;

    static constexpr auto nodes =
        fields<&MirrinRewardModel::id, &MirrinRewardModel::invite_count, &MirrinRewardModel::image,
               &MirrinRewardModel::reward_name, &MirrinRewardModel::reward_count>();
};

/// The player's friend points and invitations.
struct PlayerMirrin : Bean<PlayerMirrin> {
    int player_id = 0, gift_point = 0, gift_point_max = 0, friend_point = 0, friend_point_max = 0;
    int invite_point = 0, invite_point_max = 0, invite_count = 0;
    std::string invite_reward; ///< one digit for every ten invitations: above 0 if the reward was taken
    int invite_update_remain = 0, invite_count_max = 0;
    RemainTimer gift_update_remain;

    static constexpr auto nodes =
        fields<&PlayerMirrin::player_id, &PlayerMirrin::gift_point, &PlayerMirrin::gift_point_max,
               &PlayerMirrin::friend_point, &PlayerMirrin::friend_point_max, &PlayerMirrin::invite_point,
               &PlayerMirrin::invite_point_max, &PlayerMirrin::invite_count, &PlayerMirrin::invite_reward,
               &PlayerMirrin::invite_update_remain, &PlayerMirrin::gift_update_remain,
               &PlayerMirrin::invite_count_max>();

    PlayerMirrin();
    bool hasTaken(const MirrinRewardModel& reward) const;
};
