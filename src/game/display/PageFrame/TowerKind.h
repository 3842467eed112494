#pragma once

#include <memory>

class Clip;
struct Hero;

/// What tower a hero stands as: his kind, one of his two lines, and how far he has built it. Town and popups draw
/// towers by it; the battle's tables have the same keys.
struct TowerKind {
    enum Line { A = 1, B = 2 };

    int job = 0;   ///< 1 Heaven, 2 Nature, 3 Mortal, 4 Dark
    int line = 0;  ///< 0: none
    int level = 0; ///< 1 to 4

    static TowerKind of(const Hero& hero, int line);

    int getKey() const { return job * 100 + line * 10 + level; }
    std::shared_ptr<Clip> draw() const; ///< null when there is no such tower

    bool operator==(const TowerKind&) const = default;
};
