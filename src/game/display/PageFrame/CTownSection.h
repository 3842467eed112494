#pragma once

#include "game/display/PageFrame/TowerLayer.h"

/// An older editor of the town's towers, which no screen uses.
class CTownSection : public TowerLayer {
public:
    explicit CTownSection(const ArtNode& art);
};
