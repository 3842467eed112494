#pragma once

#include "game/display/Slot/CSlotAssetBundleEx.h"

/// Shows what the player has just won. If there are fewer things than cells in a row, they are centred.
class CSlotWonBundle : public CSlotAssetBundleEx {
public:
    explicit CSlotWonBundle(const ArtNode& art);

    void Build(const std::vector<CSlotAsset::Thing>& things);

private:
    std::vector<double> places_; ///< x of each cell if the row is full
};
