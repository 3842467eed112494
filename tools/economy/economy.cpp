// Prints what the campaign brings and what strength costs, place by place, and what the shop's goods are worth:
// build/economy [PLACES]. Change a price or a reward in local/server/tables or world/, run it again, and see what
// follows.

#include <algorithm>
#include <cstdio>
#include <cstdlib>

#include "Files.h"
#include "Tables.h"
#include "Traveller.h"
#include "Worth.h"

namespace {

std::string nameOf(const Record& row)
{
    const std::string name = row["name"].text();
    return name.substr(0, name.find(" |"));
}

double average(const Records& heroes, int (*value)(const Record&))
{
    double sum = 0;
    for (const Record& hero : heroes) sum += value(hero);
    return sum / double(heroes.size());
}

int levelOf(const Record& hero)
{
    return hero["level"];
}
int gradeOf(const Record& hero)
{
    return Tables::find("HeroModelList", "id", hero["hero_id"])["grade"];
}
int marksOf(const Record& hero)
{
    return hero["enhance"];
}
int towerOf(const Record& hero)
{
    return std::max<int>(hero["sub_type1"], hero["sub_type2"]);
}

void printPlace(const Record& place, const Traveller& player, const Traveller& before)
{
    const Records heroes = player.team();
    std::printf("%2d %-21s %5.1f %6d | %5.0f %6.1f %6.1f %6.1f | %5d %6d | %7.0f %8.0f | %5.0f %6.0f\n",
                int(place["id"]), nameOf(place).c_str(), player.days(), player.level(), average(heroes, levelOf),
                average(heroes, gradeOf), average(heroes, marksOf), average(heroes, towerOf), player.equipment().grade,
                player.equipment().level, player.silver.won - before.silver.won, player.silver.left,
                player.medals.won - before.medals.won, player.medals.left);
}

void printCampaign(int places)
{
    constexpr int normal = 1, first_levels = 10;

    std::printf(
        R"(THE CAMPAIGN, for somebody who looks in twice a day, fights until his action points are used up, and pays nothing.

Heroes: the eight who fight, on average; their towers have 4 steps. Won: at this place, with the taxes and daily rewards
of that time. Left: what he hasn't spent; now and then he saves for better equipment.

                                player | heroes                      | equipment    | silver           | medals
after                       day  level | level  grade  marks  towers | grade  level |     won     left |   won   left
)");
    Traveller player, before;
    int battles = 0;
    std::string levels;
    for (const Record& stage : Tables::rows("StageModelList")) {
        if (stage["type"] != normal || stage["section_id"] > places) continue;
        const int level = player.level();
        player.win(stage);
        ++battles;
        if (player.level() > level && level < first_levels) levels += " " + std::to_string(battles);
        const Record place = Tables::find("SectionModelList", "id", stage["section_id"]);
        if (stage["idx"] < place["stage_count"]) continue;
        printPlace(place, player, before);
        before = player;
    }
    std::printf("\nThe player's first levels come after so many battles, of a minute each:%s\n", levels.c_str());
}

void printGoods()
{
    std::printf("\nTHE SHOP, in gold coins. A chest or a star is worth what it brings, on average.\n\n");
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
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    printCampaign(count > 1 ? std::atoi(words[1]) : 10);
    printGoods();
}
