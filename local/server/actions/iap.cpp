#include "Actions.h"
#include "Store.h"
#include "Tables.h"

namespace {

const Actions purchases{
    {"iap/PremiumList", [](Turn& turn) { turn.answer("premium_list", turn.world.all("premium")); }},
    {"iap/doIap",
     [](Turn& turn) {
         const Record purchase = purchaseOf(turn.world, turn.text("data"));
         const Record product = Tables::find("device", "code", purchase["product"]);
         turn.need(purchase && product, "invalid_access");
         // The store may report a purchase again while it is being credited.
         if (!purchase["credited"]) turn.the("player")["cash"] += product["cash"];
         purchase["credited"] = 1;
         turn.answer("data", product["code"].text());
     }},
};

} // namespace
