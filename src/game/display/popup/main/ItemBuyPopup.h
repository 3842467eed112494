#pragma once

#include <optional>

#include "game/data/PaidItems.h"
#include "game/display/PageShop/CSlotShop.h"
#include "game/display/popup/Popup.h"

/// Shown when items are missing for an action. Offers to buy them and go on with the action, or to open the shop.
class ItemBuyPopup : public Popup {
public:
    using Popup::Popup;

    /// Calls `go_on` if the player taps "buy". Calls `leave` if the player taps "shop", to close the screens that would
    /// cover the shop.
    static void load(const std::shared_ptr<const ItemModel>& missing, int count,
                     std::function<void(const PaidItems& items)> go_on, std::function<void()> leave = {});

    void onCreated() override;
    void onActivated(std::shared_ptr<const ItemModel> missing, int count,
                     std::function<void(const PaidItems& items)> go_on, std::function<void()> leave);

private:
    CSlotAsset& instSlot = part("instSlot");
    Button& btn_shop = part("btn_shop"); ///< hidden if the shop doesn't sell the item
    TextField& text_name = part("text_name");
    TextField& text_desc = part("text_desc");
    TextField& text_count = part("text_count");
    TextField& text_price = part("text_price");
    TextField& text_price_apply_discount = part("text_price_apply_discount");

    PaidItems offer_;
    std::optional<ShopTab> tab_; ///< the one that sells the item
    std::function<void(const PaidItems& items)> go_on_;
    std::function<void()> leave_;
};
