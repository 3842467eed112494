#pragma once

#include "platform/Button.h"
#include "platform/Classes.h"

/// What prepares for battles, below the pages of the arena, the dungeon and the raid: squad, runes, their fusion, the
/// medal store and the rankings.
class CBattleMenu : public Clip {
public:
    explicit CBattleMenu(const ArtNode& art);

    void Build(); ///< marks the fusion while there are new runes

    int ranking = 1; ///< what the rankings open with: 1 the arena's, 2 the dungeon's, 3 the raid's

private:
    DisplayObject& effect_rune = part("effect_rune");
};
