#pragma once

#include "game/display/Slot/CSlotHeroBundle.h"

/// The player's heroes, six to a page, with their status. For pages that manage heroes. The VIP level sets the number
/// of places.
class CSlotHeroBundleHeroPage : public CSlotHeroBundle {
public:
    explicit CSlotHeroBundleHeroPage(const ArtNode& art);

    void Build(const HeroData::HeroList& heroes);

private:
    Registration trainings_;
};
