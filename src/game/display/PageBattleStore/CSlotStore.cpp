/*
 * Fills a store card from a product and opens the exchange popup for it. `Build()` keeps the
 * product in `product_`, where the button's handler finds it.
 */
#include "game/display/PageBattleStore/CSlotStore.h"

#include "game/data/bean/Item.h"
#include "game/data/model/ItemModel.h"
#include "game/display/onTap.h"
#include "game/display/popup/main/ShopExchangePopup.h"
#include "lib/StringUtil.h"

const Announce<CSlotStore> announced;

namespace {

/// Returns the name of the goods, and how many pieces the price buys: the cell's picture doesn't show the count.
std::string nameOf(const Item& goods)
{
    const auto model = goods.model();
    if (!model) return "";
    // A single piece shows the bare name; 20 pieces add " x 20".
    return model->name + (goods.count > 1 ? " x " + StringUtil::commaInt(goods.count) : "");
}

} // namespace

CSlotStore::CSlotStore(const ArtNode& art) : Clip(art)
{
    // Reads `product_` at the time of the tap, so one handler serves every later `Build()`.
    onTap(part("btn_buy"), "btn_click1", [this] { Popup::open<ShopExchangePopup>(product_); });
}

void CSlotStore::Build(const std::shared_ptr<const MarketPvpModel>& product)
{
    product_ = product;
    visible = product != nullptr;
    // The texts keep their old content here, which doesn't show because the card is hidden.
    if (!product) return instSlot.Clean();

    const auto goods = product->goods();
    instSlot.BuildOnObject(goods->model());
    text_name.setText(nameOf(*goods));
    text_price.setText(StringUtil::commaInt(product->sell_price));
    instMedal.setLook(product->medal());
    instCard.setLook(product->takesOwnMedals() ? "card-violet" : "card-blue");
}
