#include "Coins.h"

#include <cmath>
#include <cstdio>
#include <vector>

#include "Household.h"
#include "Rules.h"
#include "Strength.h"
#include "Tables.h"
#include "Traveller.h"

namespace {

constexpr int coins = 600, days = 4, lucks = 8; ///< so many coins a day

/// What his towers do together in a second, more or less.
double mightOf(const Session& session)
{
    double sum = 0;
    for (const int id : Household::team(session)) {
        const Record hero = session.world.find("hero", "hero_id", id);
        const std::string line = Household::lineOf(id);
        const Record tower = Tables::find("HeroUpgradeModelList", "hero_type",
                                          Tables::find("HeroModelList", "id", id)["type"], "sub_type", line,
                                          "class_level", hero["sub_type" + line]);
        sum += Strength::of(session.world, hero, "atk") * tower["atk"].real() *
               Strength::of(session.world, hero, "speed") * tower["speed"].real();
    }
    return sum;
}

struct Growth {
    double mean = 0, doubt = 0;
};

/// How much stronger he is some days later, in percent, who buys so many of these each day.
Growth growth(const Traveller& player, const World& common, int item, int count)
{
    std::vector<double> all;
    Growth growth;
    for (int luck = 1; luck <= lucks; ++luck) {
        Traveller buyer = player;
        World::common() = common;
        buyer.session().wait(0);
        const double before = mightOf(buyer.session());
        Rules::repeatLuck(luck);
        for (int day = 0; day < days; ++day) {
            if (count > 0) buyer.session().get(item, count);
            buyer.playDay();
        }
        all.push_back(100 * (mightOf(buyer.session()) / before - 1));
        growth.mean += all.back() / lucks;
    }
    for (const double one : all) growth.doubt += std::pow(one - growth.mean, 2) / lucks / (lucks - 1);
    growth.doubt = std::sqrt(growth.doubt);
    return growth;
}

} // namespace

void printCoins(int days_before)
{
    Traveller player({.minutes = 120});
    while (int(player.calendar().size()) < days_before) player.playDay();
    const World common = World::common();
    const Growth alone = growth(player, common, 0, 0);
    std::printf("day %d: %.1f (%.1f)\n", days_before, alone.mean, alone.doubt);
    for (const Record& item : Tables::rows("ItemModelList")) {
        if (item["shop_type"] <= 0) continue;
        const Growth bought = growth(player, common, item["id"], coins / item["sell_value"]);
        std::printf("  %-22s %5d %6.1f (%.1f)\n", item["name"].text().c_str(), int(item["sell_value"]),
                    bought.mean - alone.mean, bought.doubt);
        std::fflush(stdout);
    }
}
