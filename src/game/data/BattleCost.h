#pragma once

#include <memory>

#include "game/data/Battle.h"

struct ItemModel;

/// What the next battle of the arena, the dungeon or the raid costs: points; a potion when they don't suffice; gold
/// coins when there is none.
struct BattleCost {
    enum Way { Points = 1, Potion, Cash };

    Way way = Points;
    int amount = 0;
    std::shared_ptr<const ItemModel> potion; ///< null when the tables lack it

    static BattleCost of(Battle::Kind kind);

    int cash() const { return way == Cash ? amount : 0; } ///< the player has agreed to no more
};
