#include "Actions.h"
#include "Store.h"

namespace {

const Actions purchases{
    {"iap/PremiumList",
     [](World& world, const Query&, Reply& reply) { reply.list("premium_list", world.all("premium")); }},
    {"iap/doIap",
     [](World& world, const Query& query, Reply& reply) {
         const std::string product = productOf(world, query.text("data"));
         const World device(LOCAL_SERVER "/world/device.xml");
         for (const Record& iap : device.all("iap"))
             if (iap["code"].text() == product) {
                 world.the("player")["cash"] += iap["cash"];
                 reply.set("data", product);
                 return reply.add(world.the("player"));
             }
         reply.refuse("invalid_access");
     }},
};

} // namespace
