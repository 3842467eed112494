#pragma once

#include "game/data/bean/BattlePlayer.h"
#include "game/data/bean/Dungeon.h"

/// The endless dungeon: its floors by category, the player's attempts, and the three best players.
class DungeonData {
public:
    using Floors = std::vector<std::shared_ptr<const DungeonModel>>;

    static std::shared_ptr<BattlePlayer> dungeon_rank1, dungeon_rank2, dungeon_rank3;

    static void initModel(const Element& answer);
    static std::shared_ptr<const DungeonModel> getModel(int level, int category = 1);
    static Floors getDungeonList(int category = 1);      ///< sorted by level
    static Floors getDungeonCheckList(int category = 1); ///< the elite floors

    static std::shared_ptr<Dungeon> getDungeon(int level, int category = 1);
    static std::shared_ptr<Dungeon> updateOne(const Element& dungeon);
    static void updateDungeonList(const Element& answer);
    static void updateDungeonOne(const Element& answer);
    static void updateDungeonStatus(const Element& answer);
    static void updateBest(const Element& answer); ///< updates the three best players

    /// The state of a floor for the player. The player can fight on `Current` and `Cleared` floors. Screens hide the
    /// names and guardians of `Unknown` floors.
    enum Reach { Current, Cleared, Near, Unknown };
    static Reach reachOf(int level);
    /// Returns the floor of this category that the player has to clear next, or the last floor if all are cleared.
    /// Returns -1 if the player is fighting on the floors of another category.
    static int getCurDungeonLevel(int category = 1);
};
