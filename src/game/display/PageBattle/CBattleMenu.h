#pragma once

#include "platform/Button.h"
#include "platform/Classes.h"

/// The menu at the bottom of the arena's, the dungeon's and the raid's page. Its buttons lead to the squad, the runes,
/// the rune fusion, the medal store and the rankings.
class CBattleMenu : public Clip {
public:
    explicit CBattleMenu(const ArtNode& art);

    void Build(); ///< marks the rune fusion button if the player has new runes

    int ranking = 1; ///< ranking that the rankings button opens: 1 arena, 2 dungeon, 3 raid

private:
    DisplayObject& effect_rune = part("effect_rune");
};
