#pragma once

#include "game/display/Slot/CSlotHeroBundle.h"

/// The player's heroes, six to a page, with their status. The hero page and the training page use this list. The
/// player's VIP level sets the number of places.
class CSlotHeroBundleHeroPage : public CSlotHeroBundle {
public:
    explicit CSlotHeroBundleHeroPage(const ArtNode& art);

    void Build(const HeroData::HeroList& heroes);

private:
    Registration trainings_;
};
