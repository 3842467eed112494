#pragma once

#include "game/display/Slot/CSlotAssetBundle.h"

struct Hero;

/// What a hero wears: a cell for each of his six places, which shows its outline while it is empty.
class CPlayerEquip : public CSlotAssetBundle {
public:
    explicit CPlayerEquip(const ArtNode& art);

    void BuildEquipOnHero(const std::shared_ptr<Hero>& hero); ///< or nobody
};
