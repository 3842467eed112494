#pragma once

/// The actions on messenger friends.
class FriendLogic {
public:
    static void reqMirrinList(); ///< at the end of a gift's countdown
};
