#pragma once

#include "game/display/PageShop/CBTShopBuy.h"
#include "game/display/Slot/CSlotAsset.h"

/// What the shop's five tabs sell, in their order.
enum class ShopTab { Events, VipPackages, Packages, Items, FriendPoints };

/// One product of the shop: its picture, its name and its price.
class CSlotShop : public Clip {
public:
    explicit CSlotShop(const ArtNode& art);

    /// Without a product the place stays empty.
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
