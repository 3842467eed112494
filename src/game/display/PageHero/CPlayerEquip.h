#pragma once

#include "game/display/Slot/CSlotAssetBundle.h"

struct Hero;

/// The equipment of a hero, in six cells. An empty cell shows the outline of the equipment that belongs in it.
class CPlayerEquip : public CSlotAssetBundle {
public:
    explicit CPlayerEquip(const ArtNode& art);

    void BuildEquipOnHero(const std::shared_ptr<Hero>& hero); ///< empties the cells if `hero` is null
};
