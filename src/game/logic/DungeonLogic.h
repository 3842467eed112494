/*
 * Declares the questions about an endless dungeon's floors and ranking, and the battle action,
 * which reports its result through `Fought`.
 */
#pragma once

#include <memory>

#include "game/logic/Fought.h"

struct Dungeon;

/// The actions of the endless dungeon.
class DungeonLogic {
public:
    static void reqDungeonMain(int category = 1);
    static void reqDungeonInfo(int level, Then<const std::shared_ptr<Dungeon>&> loaded, int category = 1);
    static void dungeonBattle(int level, Fought fought = {}, int category = 1);
    static void requestRanking();
};
