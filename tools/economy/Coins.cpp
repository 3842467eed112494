#include "Coins.h"

#include <cmath>
#include <cstdio>
#include <string>
#include <vector>

#include "Household.h"
#include "Rules.h"
#include "Strength.h"
#include "Tables.h"
#include "Traveller.h"
#include "nameOf.h"

namespace {

constexpr int coins = 500, ///< gold coins that the player spends each day
    days = 3,              ///< length of a simulation
    lucks = 4;             ///< number of simulations, each with other random numbers

/// Returns the approximate damage of all towers per second.
double mightOf(const Session& session)
{
    double sum = 0;
    for (const int id : Household::team(session)) {
        const Record hero = session.world.find("hero", "hero_id", id);
        const std::string branch = Household::branchOf(id),
                          type = Tables::find("HeroModelList", "id", id)["type"].text();
        const Record tower = Tables::find("HeroUpgradeModelList", "hero_type", type, "sub_type", branch, "class_level",
                                          hero["sub_type" + branch]);
        sum += Strength::of(session.world, hero, "atk") * tower["atk"].real() *
               Strength::of(session.world, hero, "speed") * tower["speed"].real();
    }
    return sum;
}

struct Growth {
    double more = 0, ///< growth of the towers' damage, in percent
        doubt = 0;   ///< standard error of `more`
    double used = 0; ///< price of the bought items that the player has used, in coins
};

/// Returns how much stronger the player gets by buying `item` every day. If `item` is empty, the player buys nothing.
Growth growth(const Traveller& player, const World& common, const Record& item)
{
    std::vector<double> all;
    Growth growth;
    for (int luck = 1; luck <= lucks; ++luck) {
        Traveller buyer = player;
        World::common() = common;
        Session& session = buyer.session();
        session.wait(0); // sets the server's clock to the time of this session
        const auto held = [&] { return int(session.world.find("item", "item_id", item["id"])["count"]); };
        const double before = mightOf(session);
        const int held_before = held(), count = item ? coins / item["sell_value"] : 0;
        Rules::repeatLuck(luck);
        for (int day = 0; day < days; ++day) {
            if (item) session.get(item["id"], count);
            buyer.playDay();
        }
        const int left = std::max(0, held() - held_before);
        growth.used += double(item["sell_value"]) * std::max(0, days * count - left) / lucks;
        all.push_back(100 * (mightOf(session) / before - 1));
        growth.more += all.back() / lucks;
    }
    for (const double one : all) growth.doubt += std::pow(one - growth.more, 2) / lucks / (lucks - 1);
    growth.doubt = std::sqrt(growth.doubt);
    return growth;
}

} // namespace

void printCoins(int played)
{
    Traveller player({.minutes = 120});
    while (int(player.calendar().size()) < played) player.playDay();
    const World common = World::common();
    const Growth alone = growth(player, common, {});
    std::printf(
        "WHAT GOLD COINS BUY on day %d, for a player who plays two hours a day. Without buying anything, the towers "
        "become\n%.0f%% stronger in %d days (+-%.0f). The table shows how much stronger they become in addition if the "
        "player spends\n%d gold coins a day on one item. `used` is the value of the items that were used in that "
        "time.\n\n"
        "                        price   used   more    +-   per 100 coins\n",
        played, alone.more, days, alone.doubt, coins);
    for (const Record& item : Tables::rows("ItemModelList")) {
        if (item["shop_type"] <= 0 || item.is("type", "Package")) continue;
        const Growth bought = growth(player, common, item);
        std::printf("  %-20s %6d %6.0f %5.1f%% %5.1f %14.2f%%\n", nameOf(item).c_str(), int(item["sell_value"]),
                    bought.used, bought.more - alone.more, bought.doubt,
                    100 * (bought.more - alone.more) / std::max(1.0, bought.used));
        std::fflush(stdout);
    }
}
