#pragma once

#include <string>

/// Which battle: its kind, where it is fought, and which one there. Who asks for it makes it; then it travels with the
/// battle, to its page, its report and its result.
struct Battle {
    enum Kind {
        First,    ///< the client's own, right after a new player has a name
        Stage,    ///< of a section
        Advanced, ///< the same, in one of its modes
        Arena,
        Dungeon,
        BossRaid,
    };

    Kind kind = Stage;
    int place = 0;   ///< the section; in the arena the league that the player is in when it begins
    int number = 0;  ///< the stage, the mode, the dungeon's floor, or the opponent's id
    std::string did; ///< by which the server knows it again when the client reports its end

    static constexpr int normal_stages = 10; ///< of a section; its elite ones follow them

    std::string name() const; ///< "Battle 4", "Elite battle 1" or its mode
};
