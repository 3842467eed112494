#pragma once

#include "game/display/Effect/Effect.h"

class CReward;

/// The animation of a chest that opens after a gacha draw. At the end, `GachaAcquirePopup` shows the prizes.
class GachaBoxEffect : public Effect {
public:
    using Effect::Effect;

    void onCreated() override;
    void onActivated(std::shared_ptr<CReward> reward);
    void close() override;

private:
    Clip& instBox = part("instBox");
    Clip& instBoxCap = part("instBoxCap");
    std::shared_ptr<CReward> reward_;
};
