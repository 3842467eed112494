#pragma once

#include "game/display/popup/CountPopup.h"

/// Buys a product of the shop for friend points.
class ShopExchangeFriendPopup : public CountPopup {
public:
    using CountPopup::CountPopup;

private:
    void buildPrice() override;
    void act() override;
    int price() const { return item().friend_price * count(); }

    TextField& text_price = part("text_price");
    TextField& text_own_cash = part("text_own_cash");
};
