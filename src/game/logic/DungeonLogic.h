#pragma once

/// What the player does in the endless dungeon.
class DungeonLogic {
public:
    static void reqDungeonMain(int category = 1);
    static void reqDungeonInfo(int level, int category = 1); ///< leads to the floor's popup
    static void dungeonBattle(int level, int category = 1);  ///< the server decides it
    static void requestRanking();
};
