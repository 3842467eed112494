#pragma once

#include "game/display/Slot/CSlotAsset.h"

struct Equip;

/// The piece of equipment on the anvil, with its name in the colour of its grade.
class EquipTarget : public Clip {
public:
    explicit EquipTarget(const ArtNode& art);

    void Build(const std::shared_ptr<Equip>& piece);

private:
    CSlotAsset& instSlotEquipCur = part("instSlotEquipCur");
    TextField& text_name = part("text_name");
};
