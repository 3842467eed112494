#pragma once

#include <memory>

#include "game/data/bean/RewardObject.h"
#include "lib/Bean.h"

/// One of the three reward cards after a won battle.
struct CardReward : Bean<CardReward> {
    int idx = 0;

    static constexpr auto nodes = fields<&CardReward::idx>();

    std::shared_ptr<RewardObject> reward;

    void setData(const Element& item);
};
