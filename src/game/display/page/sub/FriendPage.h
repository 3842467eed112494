#pragma once

#include "game/data/FriendData.h"
#include "game/display/page/Page.h"
#include "platform/List.h"

/// The player's friends in the messenger app Mirrin. Friends who play the game exchange gifts with the player. For
/// inviting other friends, the player gets rewards.
class FriendPage : public Page {
public:
    using Page::Page;

    static void load(); ///< loads the friends from Mirrin, then opens the page

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;

private:
    void showGifts();

    FriendData::Friends friends_; ///< the friends; their order doesn't change while the page is open
    List& list = part("list");
    Clip& insMCGiftRemain = part("insMCGiftRemain");
    Registration ticks_;
};
