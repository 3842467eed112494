#include "game/display/popup/main/ShopExchangePopup.h"

#include <algorithm>

#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/Value.h"
#include "game/data/bean/Item.h"
#include "game/data/bean/Player.h"
#include "game/logic/PvpLogic.h"
#include "lib/StringUtil.h"

const Announce<ShopExchangePopup> announced{{.key = "shop_exchange"}};

namespace {

/// Returns how many medals of a league the player can own. `league` is 1 to 4, or 5 for soul stones.
int capOf(int league)
{
    constexpr const char* caps[] = {"MaxBronzeLeagueItem", "MaxSilverLeagueItem", "MaxGoldLeagueItem",
                                    "MaxPlatLeagueItem", "MaxSoulStone"};
    return Value::getInt(caps[league - 1]);
}

} // namespace

void ShopExchangePopup::onCreated()
{
    instCount.changed = [this] { text_price.setText(StringUtil::commaInt(price())); };
    onTap(part("btn_buy"), "btn_click1", [this] {
        const int count = instCount.count();
        close();
        PvpLogic::doBuyMarketPvpItem(product_->id, count, product_->sell_price * count);
    });
}

void ShopExchangePopup::onActivated(std::shared_ptr<const MarketPvpModel> product)
{
    constexpr int most = 99;

    product_ = product;
    const auto goods = product->goods();
    const auto model = goods ? goods->model() : nullptr;
    instSlot.BuildOnObject(goods);
    text_name.setText(model ? model->name : "");
    text_desc.setText(model ? model->desc : "");
    const auto stack = ItemData::getItem(product->use_item);
    const int own = product->takesOwnMedals() ? GameData::player->medal : stack ? stack->count : 0;
    text_own_cash.setText(StringUtil::commaInt(own) +
                          (product->takesOwnMedals() ? "" : "/" + StringUtil::commaInt(capOf(product->getLeague()))));
    for (Panel* medal : medals) medal->setLook(product->medal());
    // The limit is the number of goods that the player's medals can pay for, but at least 1.
    instCount.start(std::clamp(own / std::max(1, product->sell_price), 1, most));
}
