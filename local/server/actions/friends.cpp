// Friends from the messenger app Mirrin: gifts between them, and rewards for invitations.

#include <algorithm>
#include <sstream>

#include "Actions.h"
#include "Mail.h"
#include "Rivals.h"
#include "Tables.h"

namespace {

constexpr int minute = 60;

/// Returns the player's friend with this id in Mirrin. If the id is new, a simulated player becomes this friend and
/// brings a gift.
Record friendOf(const Turn& turn, const std::string& user_id)
{
    if (const Record known = turn.world.find("mirrin_friend", "uid", user_id)) return known;
    const auto& people = Rivals::all();
    const Rival& person = people[(people.size() / 2 + turn.world.all("mirrin_friend").size()) % people.size()];
    const Record friend_ = turn.world.add("mirrin_friend");
    friend_["friend_id"] = person.id;
    friend_["name"] = person.name;
    friend_["uid"] = user_id;
    friend_["recv_state"] = 1;
    return friend_;
}

/// Returns the friend that the request names.
Record theFriend(const Turn& turn)
{
    const Record friend_ = turn.world.find("mirrin_friend", "friend_id", turn.number("target"));
    turn.need(bool(friend_), "invalid_access");
    return friend_;
}

/// Lets a friend accept the player's gift and send one back, as soon as the countdown `comes` has ended.
void comeBy(const Record& friend_)
{
    if (friend_["send_state"] == 0 || friend_["comes"] > 0) return;
    friend_["send_state"] = 0;
    friend_["recv_state"] = 1;
}

void earn(const Record& purse, int points)
{
    purse["friend_point"] = std::min(int(purse["friend_point_max"]), purse["friend_point"] + points);
}

const Actions friends{
    {"mirrin/MirrinList", Actions::Question,
     [](Turn& turn) {
         Records friends;
         std::istringstream ids(turn.text("data"));
         for (std::string id; std::getline(ids, id, ',');) {
             friends.push_back(friendOf(turn, id));
             comeBy(friends.back());
         }
         turn.answer("mirrin_friend_list", friends);
         turn.answer(turn.the("player_mirrin"));
     }},
    {"mirrin/doGift",
     [](Turn& turn) {
         constexpr int pause = 50 * minute, soon = 10 * minute;

         const Record friend_ = theFriend(turn), purse = turn.the("player_mirrin"), player = turn.the("player");
         turn.need(friend_["gift_remain"].isOver() && friend_["send_state"] == 0, "gift_in_delay");
         turn.need(purse["gift_point"] > 0, "not_enough_gift_point");
         purse["gift_point"] -= 1;
         friend_["send_state"] = 1;
         friend_["gift_remain"].countDown(pause);
         friend_["comes"].countDown(soon);
         if (player["bp"] < player["bp_max"]) player["bp"] += 1;
         earn(purse, 1);
         turn.answer(friend_);
         turn.answer(purse);
     }},
    {"mirrin/doGetGift",
     [](Turn& turn) {
         constexpr int points = 10;

         const Record friend_ = theFriend(turn), purse = turn.the("player_mirrin");
         turn.need(friend_["recv_state"] > 0, "already_gift");
         turn.need(purse["friend_point"] < purse["friend_point_max"], "no_gift_max_friend_point");
         friend_["recv_state"] = 0;
         earn(purse, points);
         turn.answer(friend_);
         turn.answer(purse);
     }},
    {"mirrin/doInvite",
     [](Turn& turn) {
         constexpr int points = 10;

         const Record purse = turn.the("player_mirrin");
         if (purse["invite_count"] < purse["invite_count_max"]) {
             purse["invite_count"] += 1;
             earn(purse, points);
         }
         turn.answer(purse);
     }},
    {"mirrin/doGetInviteReward",
     [](Turn& turn) {
         // The digits of `invite_reward` stand for 10, 20, 30 invitations and so on. A digit is 1 if the player has
         // taken the reward.
         constexpr int step = 10;

         const Record reward = Tables::find("MirrinRewardModelList", "id", turn.number("idx")),
                      purse = turn.the("player_mirrin");
         turn.need(bool(reward), "invalid_access");
         turn.need(purse["invite_count"] >= reward["invite_count"], "no_reward_cond");
         std::string taken = purse["invite_reward"].text();
         char& digit = taken.at(std::size_t(reward["invite_count"] / step - 1));
         turn.need(digit == '0', "already_get_reward");
         digit = '1';
         purse["invite_reward"] = taken;
         Mail::send(turn.world, "Friends invited |", "Thank you for bringing your friends! |", reward["reward"].text());
         turn.answer(purse);
     }},
};

} // namespace
