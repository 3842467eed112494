#pragma once

#include "game/display/Slot/CSlotAssetBundleEx.h"

/// What the player has just won, in every popup that tells of it. Few things stand in the middle.
class CSlotWonBundle : public CSlotAssetBundleEx {
public:
    explicit CSlotWonBundle(const ArtNode& art);

    void Build(const std::vector<CSlotAsset::Thing>& things);

private:
    std::vector<double> places_; ///< of the cells, in a full row
};
