#pragma once

#include "game/display/PageFrame/TowerLayer.h"

/// An older editor of the town's towers, which no screen uses. Unlike `TowerLayer`, it tells the tutorial when the
/// player taps a tower, and sends the server line A instead of 0 for free places.
class CTownSection : public TowerLayer {
public:
    explicit CTownSection(const ArtNode& art);

private:
    void onTower(const OneTower& place) override;
};
