#pragma once

#include "game/data/bean/Mirrin.h"
#include "platform/Button.h"
#include "platform/Classes.h"

/// The reward for a number of invitations. The server decides whether the player has earned it.
class FriendRewardSlot : public Clip {
public:
    explicit FriendRewardSlot(const ArtNode& art);

    void Build(const std::shared_ptr<const MirrinRewardModel>& reward); ///< hides the row if `reward` is null

private:
    Button& btn_get = part("btn_get");
    Button& btn_early = part("btn_early"); ///< replaces `btn_get` until the player has earned the reward
    std::shared_ptr<const MirrinRewardModel> reward_;
};
