#include "Actions.h"
#include "Files.h"
#include "Store.h"

namespace {

const Actions purchases{
    {"iap/PremiumList",
     [](World& world, const Query&, Reply& reply) { reply.list("premium_list", world.all("premium")); }},
    {"iap/doIap",
     [](World& world, const Query& query, Reply& reply) {
         const Record purchase = purchaseOf(world, query.text("data"));
         if (!purchase) return reply.refuse("invalid_access");
         const std::string product = purchase["product"].text();
         const World device(file("world/device.xml"));
         for (const Record& iap : device.all("iap"))
             if (iap["code"].text() == product) {
                 // The store may report a purchase again while it is being credited.
                 if (!purchase["credited"]) world.the("player")["cash"] += iap["cash"];
                 purchase["credited"] = 1;
                 reply.set("data", product);
                 return;
             }
         reply.refuse("invalid_access");
     }},
};

} // namespace
