/*
 * Connects the number picker to the subclass's price, and the buy button to its trade.
 */
#include "game/display/popup/CountPopup.h"

void CountPopup::onCreated()
{
    instCount.changed = [this] { buildPrice(); };
    onTap(part("btn_buy"), "btn_click1", [this] {
        close();
        act();
    });
}

void CountPopup::onActivated(std::shared_ptr<const ItemModel> item)
{
    // Filled first, because an override of `most()` may read `item()`.
    instSlot.BuildOnObject(item);
    text_name.setText(item->name);
    text_desc.setText(item->desc);
    instCount.start(most());
}
