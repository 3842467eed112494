#pragma once

#include <memory>

class Clip;
struct Hero;

/// The kind of tower that a hero becomes: the hero's race, one of two upgrade branches, and the tower's level. The kind
/// determines how the town and the popups draw the tower. The tables for battles number the races in another order:
/// there, the towers of Dark heroes have the keys 211 to 224.
struct TowerKind {
    enum Branch { A = 1, B = 2 };

    int job = 0;    ///< the hero's race: 1 Heaven, 2 Nature, 3 Mortal, 4 Dark
    int branch = 0; ///< a `Branch`, or 0 if there is no tower
    int level = 0;  ///< 1 to 4

    static TowerKind of(const Hero& hero, int branch);

    int getKey() const { return job * 100 + branch * 10 + level; }
    std::shared_ptr<Clip> draw() const; ///< returns null if there is no such tower

    bool operator==(const TowerKind&) const = default;
};
