#pragma once

#include <set>

#include "game/display/Slot/CSlotHeroBundle.h"

class FramePage;

/// Offers the heroes who don't stand as towers yet; when there is none, the way to new ones.
class CDxHeroSelect : public Clip {
public:
    using Clip::Clip;

    void Create(FramePage& page);
    void Build(const std::set<int>& standing); ///< the ids of those who have a place
    void Show(const std::set<int>& standing);  ///< from the first page on
    void Hide();

private:
    CSlotHeroBundle& instSlotBundle = part("instSlotBundle");
    Clip& instNobody = part("instNobody");
    TextField& text_hero_count = part("text_hero_count");
};
