#pragma once

#include <memory>

#include "game/data/Battle.h"

struct ItemModel;

/// The price of the next battle in the arena, the dungeon or the raid.
struct BattleCost {
    /// What the player pays with. `Cash` is the game's gold.
    enum Way { Points = 1, Potion, Cash };

    Way way = Points;
    int amount = 0;
    std::shared_ptr<const ItemModel> potion; ///< null if the tables don't contain it

    static BattleCost of(Battle::Kind kind);

    int cash() const { return way == Cash ? amount : 0; } ///< price in gold; 0 if points or a potion pay for the battle
};
