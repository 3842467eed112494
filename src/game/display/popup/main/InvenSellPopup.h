#pragma once

#include "game/display/Slot/CSlotAsset.h"
#include "game/display/popup/Popup.h"

/// Asks how many of a stack are to be sold, and tells what they bring.
class InvenSellPopup : public With<Popup, int> {
public:
    using With::With;

    static void load(int item_id);

    void onCreated() override;
    void onActivated(int item_id) override;

private:
    void choose(int count);

    CSlotAsset& instSlot = part("instSlot");
    TextField& text_name = part("text_name");
    TextField& text_desc = part("text_desc");
    TextField& text_product_count = part("text_product_count");
    TextField& text_price = part("text_price");
    TextField& text_own_cash = part("text_own_cash");

    int item_id_ = 0, count_ = 1, most_ = 1;
};
