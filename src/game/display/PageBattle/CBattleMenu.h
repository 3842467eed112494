#pragma once

#include "platform/Button.h"
#include "platform/Classes.h"

/// The menu below the pages of the arena, the dungeon and the raid: squad, runes, their fusion, medal store and
/// rankings.
class CBattleMenu : public Clip {
public:
    explicit CBattleMenu(const ArtNode& art);

    void Build(); ///< marks the rune fusion button if the player has new runes

    int ranking = 1; ///< ranking that the rankings button opens: 1 arena, 2 dungeon, 3 raid

private:
    DisplayObject& effect_rune = part("effect_rune");
};
