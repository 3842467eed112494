#pragma once

#include "game/display/Simple/CountPicker.h"
#include "game/display/Slot/CSlotAsset.h"
#include "game/display/popup/Popup.h"

/// Buys a product of the shop for friend points.
class ShopExchangeFriendPopup : public With<Popup, std::shared_ptr<ItemModel>> {
public:
    using With::With;

    static void load(const std::shared_ptr<ItemModel>& product);

    void onCreated() override;
    void onActivated(std::shared_ptr<ItemModel> product) override;

private:
    void buildPrice();
    void buy();
    int price() const; ///< of all that are chosen

    CSlotAsset& instSlot = part("instSlot");
    CountPicker& instCount = part("instCount");
    TextField& text_name = part("text_name");
    TextField& text_desc = part("text_desc");
    TextField& text_price = part("text_price");
    TextField& text_own_cash = part("text_own_cash");
};
