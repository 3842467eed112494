#include "game/display/popup/main/ShopExchangePopup.h"

#include "game/data/ItemData.h"
#include "game/data/Value.h"
#include "game/data/bean/Item.h"
#include "game/logic/PvpLogic.h"
#include "lib/StringUtil.h"

const Announce<ShopExchangePopup> announced{{.key = "shop_exchange"}};

namespace {

constexpr int most = 99;

/// The most that the player may own of what pays in a league.
int capOf(int league)
{
    constexpr const char* caps[] = {"MaxBronzeLeagueItem", "MaxSilverLeagueItem", "MaxGoldLeagueItem",
                                    "MaxPlatLeagueItem", "MaxSoulStone"};
    return Value::getInt(caps[league - 1]);
}

} // namespace

void ShopExchangePopup::load(const std::shared_ptr<MarketPvpModel>& product)
{
    open<ShopExchangePopup>(product);
}

void ShopExchangePopup::onCreated()
{
    instCount.changed = [this] { text_price.setText(StringUtil::commaInt(price())); };
    onTap(part("btn_buy"), "btn_click1", [this] {
        const int count = instCount.count();
        close();
        PvpLogic::doBuyMarketPvpItem(product_->id, count, product_->sell_price * count);
    });
}

void ShopExchangePopup::onActivated(std::shared_ptr<MarketPvpModel> product)
{
    product_ = product;
    const auto goods = product->goods();
    const auto model = goods ? goods->model() : nullptr;
    instSlot.BuildOnObject(goods);
    text_name.setText(model ? model->name : "");
    text_desc.setText(model ? model->desc : "");
    const auto own = ItemData::getItem(product->use_item);
    text_own_cash.setText(StringUtil::commaInt(own ? own->count : 0) + "/" +
                          StringUtil::commaInt(capOf(product->getLeague())));
    for (Panel* medal : medals) medal->setLook(product->medal());
    instCount.start(most);
}
