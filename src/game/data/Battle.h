#pragma once

#include <string>

/// Identifies a battle by kind, place and number. Screens and actions pass this object on from the start of the battle
/// to its result.
struct Battle {
    enum Kind {
        First,    ///< the first battle of a new player; its map, enemies and heroes are built into the client
        Stage,    ///< a normal or elite battle of a section
        Advanced, ///< a battle of a section in one of the modes Hard, Nightmare, Hell and Inferno
        Arena,
        Dungeon,
        BossRaid,
    };

    Kind kind = Stage;
    /// The section. In the dungeon, the category. In the arena, the player's league when the battle begins.
    int place = 0;
    /// The number of the battle in its section. In the dungeon, the floor. In the arena, the opponent's id. For
    /// advanced battles, the difficulty: 1 to 4.
    int number = 0;
    std::string did; ///< the server's id of the battle, sent back when the battle ends

    static constexpr int normal_stages = 10; ///< number of normal stages in a section; the elite stages follow them

    std::string name() const; ///< "Battle 4", "Elite battle 1", or the name of the mode
};
