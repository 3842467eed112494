#pragma once

#include "State.h"
#include "game/display/Slot/CSlotAssetBundle.h"
#include "platform/Button.h"
#include "platform/Clip.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

namespace cq {

/// The result of a war: the ranking of the teams and the players, and the player's reward.
class Result : public Clip {
public:
    using Clip::Clip;

    void show(const State& state);

private:
    void showSides(const State& state, const std::vector<int>& ranking);
    void showPlayers(const State& state);

    CSlotAssetBundle& prize = part("prize");
};

} // namespace cq
