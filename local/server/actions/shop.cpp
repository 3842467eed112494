// The shops, where players pay with `cash`, friend points or medals. The goods and their prices are in
// ItemModelList.xml and MarketPvpModelList.xml.

#include "Actions.h"
#include "Tables.h"

namespace {

// Sells goods for three kinds of payment. Each handler finds the goods by the id in the request,
// multiplies the unit price by the requested amount, checks the conditions and the price, takes
// the payment, and gives the goods last. Prices come from the tables.
constexpr int vip_packages = 2; ///< `shop_type` of packages that need a VIP level
constexpr int own_medals = -1;  ///< `use_item` of goods that are paid with medals

void hand(Turn& turn, const Record& product, int count)
{
    // Three pieces of item 12 become the reward text "i12*3".
    turn.give("i" + product["id"].text() + "*" + std::to_string(count));
}

const Actions shop{
    {"item/doBuy",
     [](Turn& turn) {
         const Record product = Tables::find("ItemModelList", "id", turn.number("item_id"));
         const int count = turn.amount(), price = turn.priceOf(product) * count;
         turn.need(product["shop_type"] > 0, "invalid_access");
         // `grade` is compared with the player's VIP level for packages only; other goods skip
         // this check.
         turn.need(product["shop_type"] != vip_packages || product["grade"] <= turn.the("player")["vip"],
                   "not_enough_vip_level");
         turn.refuseHigherPrice(price);
         turn.pay("cash", price);
         hand(turn, product, count);
         turn.count("CashUseCount");
     }},
    {"mirrin/doBuy",
     [](Turn& turn) {
         const Record product = Tables::find("ItemModelList", "id", turn.number("item_id")),
                      friends = turn.the("player_mirrin");
         const int count = turn.amount(), price = product["friend_price"] * count;
         turn.need(product["friend_shop"] > 0, "invalid_access");
         turn.refuseHigherPrice(price);
         turn.need(friends["friend_point"] >= price, "not_enough_friend_point");
         // The points are subtracted directly in the player's record, so the balance has to be
         // checked before this line.
         friends["friend_point"] -= price;
         hand(turn, product, count);
         turn.answer(friends);
     }},
    {"pvp/market/doBuy",
     [](Turn& turn) {
         const Record goods = Tables::find("MarketPvpModelList", "id", turn.number("market_id"));
         turn.need(bool(goods), "invalid_access");
         const int count = turn.amount(), price = goods["sell_price"] * count;
         turn.refuseHigherPrice(price);
         turn.pay(goods["use_item"] == own_medals ? "medal" : "i" + goods["use_item"].text(), price);
         // `product` is already a complete reward text, so an amount of 3 gives it three times
         // instead of adding a count.
         for (int i = 0; i < count; ++i) turn.give(goods["product"].text());
     }},
};

} // namespace
