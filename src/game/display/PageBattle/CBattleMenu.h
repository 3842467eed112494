#pragma once

#include "platform/Button.h"
#include "platform/Classes.h"

/// The menu below the pages of the arena, the dungeon and the raid: squad, runes, their fusion, medal store and
/// rankings.
class CBattleMenu : public Clip {
public:
    explicit CBattleMenu(const ArtNode& art);

    void Build(); ///< marks the button for the runes' fusion if the player has new runes

    int ranking = 1; ///< ranking that the rankings button opens: 1 the arena's, 2 the dungeon's, 3 the raid's

private:
    DisplayObject& effect_rune = part("effect_rune");
};
