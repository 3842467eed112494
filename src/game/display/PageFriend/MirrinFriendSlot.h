#pragma once

#include "game/data/bean/Mirrin.h"
#include "platform/Button.h"
#include "platform/Classes.h"

/// A friend from the messenger app Mirrin. Has buttons for gifts if the friend plays the game, otherwise a button to
/// invite them.
class MirrinFriendSlot : public Clip {
public:
    explicit MirrinFriendSlot(const ArtNode& art);

    void Build(const std::shared_ptr<bean::MirrinFriend>& friend_);

private:
    void updateRemain();
    void send() const;
    void askToInvite() const;

    Button& btn_send = part("btn_send");
    Button& btn_recv = part("btn_recv");
    std::shared_ptr<bean::MirrinFriend> model;
    Registration ticks_;
};
