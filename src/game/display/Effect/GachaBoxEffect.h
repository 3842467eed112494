#pragma once

#include "game/display/Effect/Effect.h"

class CReward;

/// The chest of a draw opens; then the player sees what was in it. A tap doesn't wait for that.
class GachaBoxEffect : public With<Effect, std::shared_ptr<CReward>> {
public:
    using With::With;

    static void load(const std::shared_ptr<CReward>& reward);

    void onCreated() override;
    void onActivated(std::shared_ptr<CReward> reward) override;
    void close() override;

private:
    Clip& instBox = part("instBox");
    Clip& instBoxCap = part("instBoxCap");
    std::shared_ptr<CReward> reward_;
};
