#pragma once

#include "game/display/PageFrame/TowerLayer.h"

/// An older editor of the town's towers, which no screen uses. Unlike `TowerLayer`, it informs the tutorial when the
/// player taps a tower. For tower places without a hero, it sends upgrade branch A to the server instead of 0.
class CTownSection : public TowerLayer {
public:
    explicit CTownSection(const ArtNode& art);

private:
    void onTower(const OneTower& place) override;
};
