#pragma once

#include "game/data/bean/Pvp.h"
#include "game/display/Slot/CSlotAsset.h"
#include "platform/Button.h"

/// One of the goods that medals buy: its picture, its name and its price.
class CSlotStore : public Clip {
public:
    explicit CSlotStore(const ArtNode& art);

    void Build(const std::shared_ptr<const MarketPvpModel>& product); ///< without a product the place stays empty

    CSlotAsset& instSlot = part("instSlot");

private:
    TextField& text_name = part("text_name");
    TextField& text_price = part("text_price");
    Panel &instCard = part("instCard"), &instMedal = part("instMedal");

    std::shared_ptr<const MarketPvpModel> product_;
};
