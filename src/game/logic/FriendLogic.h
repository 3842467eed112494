#pragma once

#include "game/data/bean/Mirrin.h"
#include "lib/Then.h"

/// The actions on messenger friends.
class FriendLogic {
public:
    static void reqMirrinListOpen(Then<> loaded);
    static void reqMirrinList(); ///< the same, at the end of a gift's countdown

    static void doGift(const bean::MirrinFriend& to);
    static void doRecv(const bean::MirrinFriend& from);    ///< takes the gift that he has sent
    static void doInvite(const bean::MirrinFriend& guest); ///< tells the server that the messenger has invited him
    static void doInviteReward(int reward_id);             ///< comes by mail

    static void buy(int item_id, int count, int price); ///< for friend points; see ItemLogic::buy
};
