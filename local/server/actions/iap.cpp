// Purchases with real money. The products are in world/device.xml.

#include <algorithm>
#include <cstdlib>
#include <sstream>

#include "Actions.h"
#include "Rules.h"
#include "Store.h"
#include "Tables.h"

namespace {

/// Players who have bought enough gold get a reward. Returns how much gold the player has bought, and how much is
/// needed. Gold is called `cash` in the protocol.
Record cashEvent(Turn& turn)
{
    const Record event = turn.the("player_cash_event");
    event["money"] = Tables::value("MaxCashEvent");
    return event;
}

/// Returns the additional gold for the first purchase of a pack, or 0 for a later one. Marks the pack as bought.
int bonusOf(const Record& player, const Record& product)
{
    std::string bought = player["first_cash"].text();
    const auto place = std::size_t(product["seq"] - 1);
    if (product["seq"] <= 0 || (place < bought.size() && bought[place] != '0')) return 0;
    bought.resize(std::max(bought.size(), place + 1), '0');
    bought[place] = '1';
    player["first_cash"] = bought;
    return product["first"];
}

void credit(Turn& turn, const Record& product)
{
    const Record player = turn.the("player");
    const int cash = product["cash"] + bonusOf(player, product);
    player["cash"] += cash;
    const int bought = product["cash"] + product["gift"];
    player["vip_exp"] += bought;
    cashEvent(turn)["acc_cash"] += bought;
    if (const Record pack = turn.world.find("premium", "key", product["key"])) {
        if (pack["left"] < 0) pack["possible"] = 1;
        pack["left"] += product["days"];
    }
}

/// Returns a random hero from the reward for buying enough gold. If possible, chooses one whom the player doesn't have.
std::string drawHero(const Turn& turn)
{
    const std::string all = Tables::find("device", "key", "RewardCashEvent")["value"].text();
    std::string missing;
    std::istringstream heroes(all);
    for (std::string hero; heroes >> hero;)
        if (!turn.world.find("hero", "hero_id", std::atoi(hero.c_str() + 1))) missing += hero + " ";
    for (const std::string& choices : {turn.possible(missing), turn.possible(all)})
        if (!choices.empty()) return Rules::oneOf(choices);
    return Rules::oneOf(all);
}

const Actions purchases{
    {"iap/PremiumList", Actions::Question,
     [](Turn& turn) {
         turn.answer("premium_list", turn.world.all("premium"));
         turn.answer(cashEvent(turn));
     }},
    {"iap/doIap",
     [](Turn& turn) {
         const Record purchase = purchaseOf(turn.world, turn.text("data"));
         const Record product = Tables::find("device", "code", purchase["product"]);
         turn.need(purchase && product, "invalid_access");
         // The client may report the same purchase several times. It is credited only once.
         if (!purchase["credited"]) credit(turn, product);
         purchase["credited"] = 1;
         turn.answer("data", product["code"].text());
         turn.answer("uid", purchase["order"].text());
         turn.answer("premium_list", turn.world.all("premium"));
     }},
    {"iap/doPremium",
     [](Turn& turn) {
         const Record pack = turn.world.find("premium", "key", turn.text("key"));
         turn.need(pack["possible"] > 0, "already_get_reward");
         turn.the("player")["cash"] += pack["cash"];
         pack["possible"] = 0;
         turn.answer("premium_list", turn.world.all("premium"));
     }},
    {"iap/doGetCashEvent",
     [](Turn& turn) {
         const Record event = cashEvent(turn);
         turn.need(event["acc_cash"] >= event["money"], "not_enough_cash_event_cond");
         turn.need(event["get_reward1"] == 0, "already_get_cash_event_reward");
         event["get_reward1"] = 1;
         turn.give(drawHero(turn));
         turn.answer(event);
     }},
};

} // namespace
