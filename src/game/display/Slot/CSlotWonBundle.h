#pragma once

#include "game/display/Slot/CSlotAssetBundleEx.h"

/// Shows what the player has just won. A row that isn't full is centred.
class CSlotWonBundle : public CSlotAssetBundleEx {
public:
    explicit CSlotWonBundle(const ArtNode& art);

    void Build(const std::vector<CSlotAsset::Thing>& things);

private:
    std::vector<double> places_; ///< x coordinate of each cell in a full row
};
