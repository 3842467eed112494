#pragma once

/// What the player does in the arena.
class PvpLogic {
public:
    static void rankingBattle(int target_id); ///< against this player; the server decides it
};
