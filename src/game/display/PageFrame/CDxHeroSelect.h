#pragma once

#include <set>

#include "game/display/Slot/CSlotHeroBundle.h"

class FramePage;

/// Offers the heroes that aren't placed as towers yet. If all heroes are placed, a button leads to the temple, where
/// the player can hire more.
class CDxHeroSelect : public Clip {
public:
    using Clip::Clip;

    void Create(FramePage& page);
    void Build(const std::set<int>& standing); ///< `standing`: ids of the heroes that are placed as towers
    void Show(const std::set<int>& standing);  ///< shows the first page of the heroes
    void Hide();

private:
    CSlotHeroBundle& instSlotBundle = part("instSlotBundle");
    Clip& instNobody = part("instNobody");
    TextField& text_hero_count = part("text_hero_count");
};
