#pragma once

#include "game/display/Slot/CSlotHeroBundle.h"

/// The player's heroes, six a page, with what each of them does: for the pages that look after heroes. His VIP level
/// says how many places there are.
class CSlotHeroBundleHeroPage : public CSlotHeroBundle {
public:
    explicit CSlotHeroBundleHeroPage(const ArtNode& art);

    void Build(const HeroData::HeroList& heroes);

private:
    Registration trainings_;
};
