#pragma once

#include "game/data/bean/Mirrin.h"
#include "platform/Button.h"
#include "platform/Classes.h"

/// The reward for a number of invitations. The server decides whether the player has earned it.
class FriendRewardSlot : public Clip {
public:
    explicit FriendRewardSlot(const ArtNode& art);

    void Build(const std::shared_ptr<const MirrinRewardModel>& reward); ///< null hides the row

private:
    Button& btn_get = part("btn_get");
    Button& btn_early = part("btn_early"); ///< in place of `btn_get` while the reward isn't earned
    std::shared_ptr<const MirrinRewardModel> reward_;
};
