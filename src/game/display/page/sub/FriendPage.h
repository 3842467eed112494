#pragma once

#include "game/data/FriendData.h"
#include "game/display/page/Page.h"
#include "platform/List.h"

/// The player's friends on the messenger: gifts between those who play, invitations to the others, and what these earn.
class FriendPage : public Page {
public:
    using Page::Page;

    static void load(); ///< with those whom the messenger knows now

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;

private:
    void showGifts();

    FriendData::Friends friends_; ///< in the order in which they stood when the page opened
    List& list = part("list");
    Clip& insMCGiftRemain = part("insMCGiftRemain");
    Registration ticks_;
};
