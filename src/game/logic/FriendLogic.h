#pragma once

/// The actions on messenger friends.
class FriendLogic {
public:
    static void reqMirrinListOpen(); ///< opens the page of friends
    static void reqMirrinList();     ///< at the end of a gift's countdown

    static void buy(int item_id, int count, int price); ///< for friend points; see ItemLogic::buy
};
