/*
 * Shows what the chosen count costs and buys it. `text_price` is the plain price,
 * `text_price_real` the amount from `price()`, and `act()` sends that same amount, so the player
 * pays what is shown.
 */
#include "game/display/popup/main/ShopBuyPopup.h"

#include <cmath>

#include "game/Setting.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/bean/Player.h"
#include "game/data/model/PlayerModels.h"
#include "game/display/GameView.h"
#include "game/logic/ItemLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<ShopBuyPopup> announced{{.key = "shop_buy"}};

namespace {

/// Returns a text such as "VIP 2: 4% off". The percentage has to be rounded, because 0.07 * 100 isn't exactly 7.
std::string saleText(const VipModel& vip)
{
    constexpr double parts_of_a_percent = 100;

    // No text appears at level 0 or without a discount.
    if (vip.level == 0 || vip.getSaleRate() == 0) return "";
    // Keeps two decimals: a rate of 0.075 gives 7.5, and 0.03333 gives 3.33.
    const double percent = std::round(vip.getSaleRate() * 100 * parts_of_a_percent) / parts_of_a_percent;
    return L::g("UI_POPUP_INVEN_BUY_TEXT_MSG_SALE_PERCENT",
                (Setting::IS_OSTREL ? "NOBLE " : "VIP ") + std::to_string(vip.level), percent);
}

} // namespace

void ShopBuyPopup::buildPrice()
{
    const auto vip = GameData::getVip();
    // The cast comes before the multiplication, so the product is calculated in 64 bits.
    text_price.setText(StringUtil::commaInt(std::int64_t(item().sell_value) * count()));
    text_sale.setText(vip ? saleText(*vip) : "");
    text_price_real.setText(StringUtil::commaInt(price()));
    text_own_cash.setText(StringUtil::commaInt(GameData::player->cash));
}

void ShopBuyPopup::act()
{
    ItemLogic::buy(item().id, count(), price());
}

int ShopBuyPopup::price() const
{
    return ItemData::getPrice(item()) * count();
}
