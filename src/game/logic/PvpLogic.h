#pragma once

/// What the player does in the arena.
class PvpLogic {
public:
    static void doEquipRune(int rune_id, int order);          ///< into that slot, from 1
    static void reqBattleLogListForArenaPage(int option = 1); ///< the battles since the last ones that are known
    static void rankingBattle(int target_id);                 ///< against this player; the server decides it
};
