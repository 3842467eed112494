/*
 * Supplies CountPopup with what is specific to selling: the largest count, the price texts and the
 * sale itself.
 */
#include "game/display/popup/main/InvenSellPopup.h"

#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/logic/ItemLogic.h"
#include "lib/StringUtil.h"

const Announce<InvenSellPopup> announced{{.key = "item_sell"}};

void InvenSellPopup::load(int item_id)
{
    if (const auto item = ItemData::getModel(item_id)) open<InvenSellPopup>(item);
}

int InvenSellPopup::most() const
{
    const auto stack = ItemData::getItem(item().id);
    // Falls back to 1 if the player has no stack of the item.
    return stack ? stack->count : 1;
}

void InvenSellPopup::buildPrice()
{
    // Widened before multiplying: 50,000 × 50,000 is 2,500,000,000, too large for a 32-bit int.
    text_price.setText(StringUtil::commaInt(std::int64_t(item().sell_value) * count()));
    text_own_cash.setText(StringUtil::commaInt(GameData::player->gold));
}

void InvenSellPopup::act()
{
    ItemLogic::sell(item().id, count());
}
