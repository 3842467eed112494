#pragma once

#include "game/display/Effect/Effect.h"

class CReward;

/// The chest of a draw opens; then the player sees what was in it.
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
