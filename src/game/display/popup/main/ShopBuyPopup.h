/*
 * Declares the gold purchase on top of `CountPopup`, which supplies the item and the count.
 */
#pragma once

#include "game/display/popup/CountPopup.h"

/// Buys a product of the shop for gold.
class ShopBuyPopup : public CountPopup {
public:
    using CountPopup::CountPopup;

private:
    void buildPrice() override;
    void act() override;
    // The total for the chosen count, used for both display and purchase.
    int price() const;

    TextField& text_price = part("text_price");
    TextField& text_sale = part("text_sale");
    TextField& text_price_real = part("text_price_real");
    TextField& text_own_cash = part("text_own_cash");
};
