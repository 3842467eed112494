#include "game/display/popup/main/InvenSellPopup.h"

#include <algorithm>

#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/logic/ItemLogic.h"
#include "lib/StringUtil.h"

const Announce<InvenSellPopup> announced;

void InvenSellPopup::load(int item_id)
{
    GameView::openPopup("item_sell", with(item_id));
}

void InvenSellPopup::onCreated()
{
    onTap(part("btn_zero"), "btn_click2", [this] { choose(1); });
    onTap(part("btn_minus"), "btn_click2", [this] { choose(count_ - 1); });
    onTap(part("btn_plus"), "btn_click1", [this] { choose(count_ + 1); });
    onTap(part("btn_max"), "btn_click1", [this] { choose(most_); });
    onTap(part("btn_buy"), "btn_click1", [this] {
        close();
        ItemLogic::sell(item_id_, count_);
    });
    onTap(part("btn_close"), "btn_click2", [this] { close(); });
}

void InvenSellPopup::onActivated(int item_id)
{
    const auto model = ItemData::getModel(item_id);
    item_id_ = item_id;
    most_ = ItemData::getItem(item_id)->count;
    instSlot.BuildOnObject(model);
    text_name.setText(model->name);
    text_desc.setText(model->desc);
    text_own_cash.setText(StringUtil::commaInt(GameData::player->gold));
    choose(1);
}

void InvenSellPopup::choose(int count)
{
    count_ = std::max(1, std::min(count, most_));
    text_product_count.setText(std::to_string(count_));
    text_price.setText(StringUtil::commaInt(std::int64_t(ItemData::getModel(item_id_)->sell_value) * count_));
}
