/*
 * Joins two sources of friends: records from the game server, which `Records` keeps by
 * `friend_id`, and profiles from the messenger, which `MirrinPlayer` holds. A friend who plays
 * gets name and picture from the matching profile. A messenger friend who doesn't play exists just
 * as a temporary record in the list that `getAllFriendList()` returns, so `getFriend()` can't find
 * it.
 */
#include "game/data/FriendData.h"

#include <algorithm>

#include "game/data/MirrinPlayer.h"
#include "game/data/PlayerScoped.h"
#include "game/data/Records.h"
#include "game/data/Refresh.h"

PlayerMirrin FriendData::playerMirrin;

namespace {

Records<&bean::MirrinFriend::friend_id> friends;
std::map<int, std::shared_ptr<MirrinRewardModel>> rewards;
const PlayerScoped of_player(FriendData::playerMirrin, friends);
const ServerScoped of_server(rewards);

int groupOf(const bean::MirrinFriend& row)
{
    // The group is the sort key: 0 for a gift to collect, 1 for other players, 2 for friends to
    // invite. The invitation is tested first, so such a friend is in group 2 whatever `recv_state`
    // says.
    return row.invite_state == bean::MirrinFriend::invitable ? 2 : row.recv_state > 0 ? 0 : 1;
}

} // namespace

bean::MirrinFriend::MirrinFriend()
{
    refreshAtEnd(gift_remain, Refresh::Friends);
}

void bean::MirrinFriend::setData(const Element& mirrin_friend)
{
    Bean::setData(mirrin_friend);
    // Has to follow `Bean::setData()`, since the profile is looked up by the `uid` from the
    // element.
    setMirrinData(uid);
}

void bean::MirrinFriend::setMirrinData(const std::string& user_id)
{
    const auto profile = MirrinPlayer::app_friend_map.find(user_id);
    // Without a profile, the name and picture keep the values they have.
    if (user_id.empty() || profile == MirrinPlayer::app_friend_map.end()) return;
    image = profile->second.profile_image_url;
    friend_name = profile->second.nickname;
    message_blocked = profile->second.message_blocked;
    supported_device = profile->second.supported_device;
}

void bean::MirrinFriend::setDummy(const data::MirrinFriend& not_playing)
{
    invite_state = invitable;
    uid = not_playing.user_id;
    image = not_playing.profile_image_url;
    friend_name = not_playing.nickname;
    message_blocked = not_playing.message_blocked;
    supported_device = not_playing.supported_device;
}

PlayerMirrin::PlayerMirrin()
{
    refreshAtEnd(gift_update_remain, Refresh::Friends);
}

bool PlayerMirrin::hasTaken(const MirrinRewardModel& reward) const
{
    constexpr int step = 10;

    // Each character of `invite_reward` stands for ten invitations. With "110", the reward for 30
    // invitations has place 2 and the character '0', so it hasn't been taken. A count below 10
    // gives place -1, which the next line rejects.
    const int place = reward.invite_count / step - 1;
    return place >= 0 && place < int(invite_reward.size()) && invite_reward[place] > '0';
}

void FriendData::initRewardModel(const Element& answer)
{
    rewards = makeMap(answer.child("mirrin_reward_model_list").children("mirrin_model"), &MirrinRewardModel::id);
}

std::vector<std::shared_ptr<const MirrinRewardModel>> FriendData::getRewardList()
{
    std::vector<std::shared_ptr<const MirrinRewardModel>> list;
    for (const auto& [id, reward] : rewards) list.push_back(reward);
    // Rewards with the same number of invitations stay in the order of their ids, which the map
    // provides.
    std::stable_sort(list.begin(), list.end(),
                     [](const auto& a, const auto& b) { return a->invite_count < b->invite_count; });
    return list;
}

void FriendData::updatePlayerMirrin(const Element& answer)
{
    const Element element = answer.child("player_mirrin");
    if (!element) return;
    playerMirrin.setData(element);
}

void FriendData::updateList(const Element& answer)
{
    for (const Element& row : answer.child("mirrin_friend_list").children("mirrin_friend")) updateOne(row);
}

void FriendData::renewList(const Element& answer)
{
    // An answer without the list must not count as an empty list, or the friends would be lost.
    if (const Element list = answer.child("mirrin_friend_list")) friends.renew(list.children("mirrin_friend"));
}

std::shared_ptr<bean::MirrinFriend> FriendData::updateOne(const Element& element)
{
    return friends.patch(element);
}

std::shared_ptr<bean::MirrinFriend> FriendData::getFriend(int friend_id)
{
    return friends.find(friend_id);
}

FriendData::Friends FriendData::getAllFriendList()
{
    Friends list = friends.all();
    for (const auto& [id, not_playing] : MirrinPlayer::friend_map) {
        list.push_back(std::make_shared<bean::MirrinFriend>());
        list.back()->setDummy(not_playing);
    }
    // The stable sort moves whole groups and keeps the order within each of them.
    std::stable_sort(list.begin(), list.end(), [](const auto& a, const auto& b) { return groupOf(*a) < groupOf(*b); });
    return list;
}
