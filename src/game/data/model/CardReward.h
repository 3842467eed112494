#pragma once

#include <memory>

#include "game/data/bean/RewardObject.h"
#include "lib/Bean.h"

/// A card of the draw after a battle.
struct CardReward : Bean<CardReward> {
    int idx = 0;

    static constexpr auto nodes = fields<&CardReward::idx>();

    std::shared_ptr<RewardObject> reward;

    void setData(const Element& item);
};
