#pragma once

#include "game/data/bean/Pvp.h"
#include "game/display/Slot/CSlotAsset.h"
#include "platform/Button.h"

/// A product of the medal store: its picture, name and price.
class CSlotStore : public Clip {
public:
    explicit CSlotStore(const ArtNode& art);

    void Build(const std::shared_ptr<const MarketPvpModel>& product); ///< hides the card if `product` is null

    CSlotAsset& instSlot = part("instSlot");

private:
    TextField& text_name = part("text_name");
    TextField& text_price = part("text_price");
    Panel &instCard = part("instCard"), &instMedal = part("instMedal");

    std::shared_ptr<const MarketPvpModel> product_;
};
