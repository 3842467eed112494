#pragma once

/// What the player does in the endless dungeon.
class DungeonLogic {
public:
    static void dungeonBattle(int level, int category = 1); ///< the server decides it
    static void requestRanking();
};
