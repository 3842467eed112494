/*
 * Lets the player choose how many of one product to buy. `onCreated()` sets callbacks that read
 * `product_` when they run, so they rely on `onActivated()` having stored the product first.
 */
#pragma once

#include "game/data/bean/Pvp.h"
#include "game/display/Simple/CountPicker.h"
#include "game/display/Slot/CSlotAsset.h"
#include "game/display/popup/Popup.h"

/// Buys goods of the medal store for medals or soul stones.
class ShopExchangePopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(std::shared_ptr<const MarketPvpModel> product);

private:
    // `product_` is null until the first `onActivated()`, so don't call this earlier.
    int price() const { return product_->sell_price * instCount.count(); }

    CSlotAsset& instSlot = part("instSlot");
    CountPicker& instCount = part("instCount");
    TextField& text_name = part("text_name");
    TextField& text_desc = part("text_desc");
    TextField& text_price = part("text_price");
    TextField& text_own_cash = part("text_own_cash");
    std::vector<Panel*> medals = parts<Panel>("instMedal", 2, 1);

    std::shared_ptr<const MarketPvpModel> product_;
};
