#pragma once

#include "game/display/Slot/CSlotAssetBundle.h"

struct Hero;

/// The equipment of a hero: six cells, which show the outline of their place while they are empty.
class CPlayerEquip : public CSlotAssetBundle {
public:
    explicit CPlayerEquip(const ArtNode& art);

    void BuildEquipOnHero(const std::shared_ptr<Hero>& hero); ///< empties the cells if `hero` is null
};
