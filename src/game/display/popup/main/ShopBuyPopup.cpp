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

const Announce<ShopBuyPopup> announced;

namespace {

/// "VIP 2: 4% off". The percentage without the dust that fractions such as 0.07 leave.
std::string saleText(const VipModel& vip)
{
    constexpr double parts_of_a_percent = 100;

    if (vip.level == 0 || vip.getSaleRate() == 0) return "";
    const double percent = std::round(vip.getSaleRate() * 100 * parts_of_a_percent) / parts_of_a_percent;
    return L::g("UI_POPUP_INVEN_BUY_TEXT_MSG_SALE_PERCENT",
                (Setting::IS_OSTREL ? "NOBLE " : "VIP ") + std::to_string(vip.level), percent);
}

} // namespace

void ShopBuyPopup::load(const std::shared_ptr<ItemModel>& product)
{
    GameView::openPopup("shop_buy", with(product));
}

void ShopBuyPopup::onCreated()
{
    instCount.changed = [this] { buildPrices(); };
    onTap(part("btn_buy"), "btn_click1", [this] { buy(); });
    onTap(part("btn_close"), "btn_click2", [this] { close(); });
}

void ShopBuyPopup::onActivated(std::shared_ptr<ItemModel> product)
{
    instSlot.BuildOnObject(product);
    text_name.setText(product->name);
    text_desc.setText(product->desc);
    text_own_cash.setText(StringUtil::commaInt(GameData::player->cash));
    const auto vip = GameData::getVip();
    text_sale.setText(vip ? saleText(*vip) : "");
    instCount.choose(1);
}

int ShopBuyPopup::price() const
{
    return ItemData::getPrice(*instSlot.itemModel()) * instCount.count();
}

void ShopBuyPopup::buildPrices()
{
    text_price.setText(std::to_string(instSlot.itemModel()->sell_value * instCount.count()));
    text_price_real.setText(std::to_string(price()));
}

void ShopBuyPopup::buy()
{
    close();
    ItemLogic::buy(instSlot.itemModel()->id, instCount.count(), price());
}
