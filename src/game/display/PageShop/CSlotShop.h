#pragma once

#include "game/display/PageShop/CBTShopBuy.h"
#include "game/display/Slot/CSlotAsset.h"

/// The tabs of the shop, in their order.
enum class ShopTab { Events, VipPackages, Packages, Items, FriendPoints };

/// A product of the shop: its picture, name and price.
class CSlotShop : public Clip {
public:
    explicit CSlotShop(const ArtNode& art);

    /// Hides the card if `product` is null.
    void Build(const std::shared_ptr<const ItemModel>& product, ShopTab tab);

private:
    void buy();

    Panel& instCard = part("instCard");
    CSlotAsset& instSlot = part("instSlot");
    TextField& text_name = part("text_name");
    CBTShopBuy& instBtnBuy = part("instBtnBuy");
    Clip& instTabLabel = part("instTabLabel");

    ShopTab tab_ = ShopTab::Events;
};
