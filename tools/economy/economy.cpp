// Prints what the campaign brings and what strength costs, place by place, and what the shop's goods are worth:
// build/economy [PLACES]. Change a price or a reward in local/server/tables or world/, run it again, and see what
// follows.

#include <algorithm>
#include <cstdio>
#include <cstdlib>

#include "Files.h"
#include "Rules.h"
#include "Tables.h"
#include "World.h"
#include "Worth.h"

namespace {

/// Somebody who looks in twice a day, spends all action points on new battles, and collects all taxes.
constexpr int visits_a_day = 2, heroes = 8, pieces_of_hero = 6;

int levelAt(const char* table, int exp)
{
    int level = 1;
    for (const Record& row : Tables::rows(table))
        if (row["next_exp"] <= exp) level = std::max(level, row["level"] + 1);
    return level;
}

/// The highest level that a purse pays for all of them.
template <class Price>
int affordable(int purse, int things, int most, Price priceOfStep)
{
    int level = 1;
    while (level < most && (purse -= things * priceOfStep(level)) >= 0) ++level;
    return level;
}

int taxOf(World& player, int level)
{
    player.the("player")["level"] = level;
    Rules::remember(player);
    return player.the("player_tax")["base_tax_gold"] * Tables::find("VipModelList", "level", 0)["tax_max"];
}

std::string nameOf(const Record& row)
{
    const std::string name = row["name"].text();
    return name.substr(0, name.find(" |"));
}

void printGoods()
{
    std::printf("\nTHE SHOP, in gold coins. A chest's worth is that of its content, on average.\n\n");
    std::printf("                           price   worth\n");
    for (const Record& item : Tables::rows("ItemModelList")) {
        if (item["shop_type"] <= 0) continue;
        std::printf("  %-22s  %6d", nameOf(item).c_str(), int(item["sell_value"]));
        if (item.is("type", "Package")) std::printf("  %6.0f", Worth::ofContent(item));
        std::printf("\n");
    }
    std::printf("\n");
    for (const Record& star : Tables::rows("gacha"))
        if (star["price"] > 0)
            std::printf("  %-22s  %6d  %6.0f\n", nameOf(Tables::find("ItemModelList", "key", star["key"])).c_str(),
                        int(star["price"]), Worth::ofDraw(star));
}

} // namespace

int main(int count, char** words)
{
    const int places = count > 1 ? std::atoi(words[1]) : 10;
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    const int points_a_day = visits_a_day * int(Tables::find("VipModelList", "level", 0)["ap_max"]);

    World player("new");
    double days = 0, silver = player.the("player")["gold"];
    int medals = 0, exp = 0;
    std::printf(
        "after place                 day  player  heroes |  silver  pays all equipment | medals  pay all towers\n");
    for (const Record& place : Tables::rows("SectionModelList")) {
        if (place["id"] > places) continue;
        int battles = 0;
        for (const Record& stage : Tables::rows("StageModelList")) {
            if (!stage.is("section_id", place["id"], "type", 1)) continue;
            ++battles;
            silver += stage["gold"];
            medals += stage["medal"];
            exp += stage["exp"];
        }
        const double took = double(battles * Tables::value("ValueAttakAP")) / points_a_day;
        const int level = levelAt("PlayerLevelModelList", exp), hero_level = levelAt("HeroLevelModelList", exp);
        days += took;
        silver += took * taxOf(player, level);

        const int grade = std::min(6, int(place["area_id"]));
        const int equipment = affordable(int(silver), heroes * pieces_of_hero, 60, [&](int step) {
            return int(Tables::find("EquipLevelModelList", "grade", grade, "level", step)["upgrade_cost"]);
        });
        const int tower = affordable(medals, heroes, 4, [&](int step) {
            return int(Tables::find("HeroUpgradeModelList", "sub_type", 1, "class_level", step + 1)["req_medal"]);
        });
        std::printf("%2d %-22s %6.1f %7d %7d | %7.0f  of grade %d, level %2d | %6d  of level %d\n", int(place["id"]),
                    nameOf(place).c_str(), days, level, hero_level, silver, grade, equipment, medals, tower);
    }
    printGoods();
}
