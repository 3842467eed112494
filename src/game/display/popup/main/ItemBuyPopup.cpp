/*
 * Offers missing items at a price fixed at activation, and continues in one of two ways. "Buy"
 * closes the popup and passes the offer to go_on; "shop" runs leave, closes the popup and opens
 * the shop at the item's tab.
 */
#include "game/display/popup/main/ItemBuyPopup.h"

#include <utility>

#include "game/data/ItemData.h"
#include "game/display/GameView.h"
#include "game/display/page/sub/ShopPage.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<ItemBuyPopup> announced{{.key = "item_buy"}};

void ItemBuyPopup::load(const std::shared_ptr<const ItemModel>& missing, int count,
                        std::function<void(const PaidItems& items)> go_on, std::function<void()> leave)
{
    // Without a model nothing opens, and neither callback is called.
    if (missing) open<ItemBuyPopup>(missing, count, std::move(go_on), std::move(leave));
}

void ItemBuyPopup::onCreated()
{
    onTap(part("btn_buy"), "btn_click1", [this] {
        close();
        // std::exchange() empties go_on_ first, so a second tap can't buy twice.
        if (const auto go_on = std::exchange(go_on_, {})) go_on(offer_);
    });
    onTap(btn_shop, "btn_click1", [this] {
        if (const auto leave = std::exchange(leave_, {})) leave();
        close();
        Page::open<ShopPage>(tab_);
    });
}

void ItemBuyPopup::onActivated(std::shared_ptr<const ItemModel> missing, int count,
                               std::function<void(const PaidItems& items)> go_on, std::function<void()> leave)
{
    offer_ = {count, ItemData::getPrice(*missing) * count};
    go_on_ = std::move(go_on);
    leave_ = std::move(leave);
    tab_ = ShopPage::tabOf(*missing);
    // The shop button is the only user of tab_, so it is hidden when there is no tab to open.
    btn_shop.visible = tab_.has_value();
    instSlot.BuildOnObject(missing);
    text_name.setText(missing->name);
    text_desc.setText(missing->desc);
    text_count.setText(L::g("UI_POPUP_ITEM_BUY_IMAGE_NOTICE_NEED_N_ITEM", count));
    // This is the price by sell_value; the field below it shows the price that is really offered.
    text_price.setText(StringUtil::commaInt(std::int64_t(missing->sell_value) * count));
    text_price_apply_discount.setText(StringUtil::commaInt(offer_.price));
}
