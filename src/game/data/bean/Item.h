#pragma once

#include <memory>

#include "game/data/bean/RewardObject.h"
#include "lib/Bean.h"

struct EquipModel;
struct ItemModel;

/// A stack of one kind of item. In answers, `count` is the number that the player owns, in rewards too.
struct Item : Bean<Item>, RewardObject {
    int item_id = 0, count = 0;
    int org_count = 0; ///< the old `count`: its value before the request that updated this record

    static constexpr auto nodes = fields<&Item::item_id, &Item::count, &Item::org_count>();

    std::pair<int, int> which() const override { return {item_id, 0}; }
    std::shared_ptr<const ItemModel> model() const;
    /// Returns the equipment that the player can make from shards of this kind. Returns null if the item isn't a shard.
    std::shared_ptr<const EquipModel> getEquipModel() const;
};
