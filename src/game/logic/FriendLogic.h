#pragma once

#include "game/data/bean/Mirrin.h"
#include "lib/Then.h"

/// Gifts and invitations for the player's friends. The list of friends comes from Mirrin, a messaging service.
class FriendLogic {
public:
    static void reqMirrinListOpen(Then<> loaded);
    static void reqMirrinList(); ///< like `reqMirrinListOpen()`, but in the background

    static void doGift(const bean::MirrinFriend& to);
    static void doRecv(const bean::MirrinFriend& from);    ///< accepts the friend's gift
    static void doInvite(const bean::MirrinFriend& guest); ///< tells the server that the player has invited a friend
    static void doInviteReward(int reward_id);             ///< claims a reward, which comes by mail

    static void buy(int item_id, int count, int price); ///< like `ItemLogic::buy()`, but for friend points
};
