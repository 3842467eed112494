#pragma once

#include "game/display/PageShop/CSlotShop.h"
#include "game/display/Slot/CellBundle.h"
#include "game/display/Slot/SlidingPages.h"
#include "game/display/Tooltip/CTooltipAsset.h"

/// The products of a tab, ten to a page. A tap on a picture describes the product.
class CSlotBundleShop : public CellBundle<CSlotAsset, CTooltipAsset, &CSlotAsset::itemModel> {
public:
    using Products = std::vector<std::shared_ptr<const ItemModel>>;

    explicit CSlotBundleShop(const ArtNode& art);

    void Build(Products products, ShopTab tab);
    void CleanPage() { pages_.CleanPage(); } ///< returns to the first page; called before another tab is shown

private:
    void fill(std::size_t cell, std::size_t entry);

    Products products_;
    ShopTab tab_ = ShopTab::Events;
    SlidingPages pages_;
    std::vector<CSlotShop*> places_ = pages_.cells<CSlotShop>();
};
