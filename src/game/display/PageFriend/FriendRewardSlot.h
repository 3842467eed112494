#pragma once

#include "game/data/bean/Mirrin.h"
#include "platform/Button.h"
#include "platform/Classes.h"

/// What so many invitations earn. Whether the player has earned it, the server decides.
class FriendRewardSlot : public Clip {
public:
    explicit FriendRewardSlot(const ArtNode& art);

    void Build(const std::shared_ptr<const MirrinRewardModel>& reward); ///< without a reward the place stays empty

private:
    Button& btn_get = part("btn_get");
    Button& btn_early = part("btn_early"); ///< whose reward isn't earned yet
    std::shared_ptr<const MirrinRewardModel> reward_;
};
