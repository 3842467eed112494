#pragma once

#include "game/display/popup/CountPopup.h"

/// Sells some or all items of a stack.
class InvenSellPopup : public CountPopup {
public:
    using CountPopup::CountPopup;

    static void load(int item_id);

private:
    int most() const override;
    void buildPrice() override;
    void act() override;

    TextField& text_price = part("text_price");
    TextField& text_own_cash = part("text_own_cash");
};
