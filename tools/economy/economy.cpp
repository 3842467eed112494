// Prints what the campaign brings and what strength costs, place by place, and what the shop's goods are worth:
// build/economy [PLACES]. It fails when the first day doesn't end, or places open too fast or too slowly. Change a
// price or a reward in local/server/tables or world/, run it again, and see what follows.

#include <algorithm>
#include <cstdio>
#include <cstdlib>

#include "Files.h"
#include "Leagues.h"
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

/// True when a day ends, and the next one brings something new.
bool printCampaign(int places)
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
    int battles = 0, first_visit = 0;
    std::string levels;
    for (const Record& stage : Tables::rows("StageModelList")) {
        if (stage["type"] != normal || stage["section_id"] > places) continue;
        const int level = player.level();
        player.win(stage);
        ++battles;
        if (player.days() == 0) first_visit = battles;
        if (player.level() > level && level < first_levels) levels += " " + std::to_string(battles);
        const Record place = Tables::find("SectionModelList", "id", stage["section_id"]);
        if (stage["idx"] < place["stage_count"]) continue;
        printPlace(place, player, before);
        before = player;
    }
    std::printf("\nThe player's first levels come after so many battles, of a minute each:%s\n", levels.c_str());

    constexpr int longest = 70;
    constexpr double least = 1.5, most = 2.5;
    const double visits = 2 * player.days() / places;
    std::printf("The first visit ends after %d battles, of %d at most; a place takes %.1f visits, of %.1f to %.1f.\n",
                first_visit, longest, visits, least, most);
    return first_visit <= longest && visits >= least && visits <= most;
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

/// With as many battles as somebody fights who looks in twice a day, of which he wins half.
void printArena()
{
    constexpr int battles = 10, level = 20;

    std::printf("\nTHE ARENA, in gold coins a day: what the battles bring, and the reward of the last rank and of the "
                "first.\n\n");
    const Record equal = Leagues::rule("opponent", 2), lost = Leagues::rule("consolation");
    const double silver = (equal["gold"] + lost["gold"]) * level;
    const double find = Worth::ofOneOf(Leagues::rule("finds")["one_of"].text()) * equal["chance"] / 100;
    for (int number = 1; const Record league = Leagues::rule("league", number); ++number) {
        const Record medal = Tables::find("ItemModelList", "key", league["medal"]);
        const double won = equal["medals"] * medal["sell_value"] + find;
        Records tiers = Tables::rows("LeagueRewardModelList");
        std::erase_if(tiers, [&](const Record& tier) { return tier["league"] != number; });
        std::printf("  %-14s %5.0f  %5.0f to %.0f\n", nameOf(medal).c_str(),
                    battles / 2 * (won + Worth::of("g0*" + std::to_string(int(silver)))),
                    Worth::of(tiers.back()["reward"].text()), Worth::of(tiers.front()["reward"].text()));
    }
    std::printf("\nTHE MEDAL SHOP: the price in medals, what they are worth, and the goods.\n\n");
    for (const Record& goods : Tables::rows("MarketPvpModelList")) {
        const Record medal = Tables::find("ItemModelList", "id", goods["use_item"]);
        std::printf("  %-7s %-8s %3d  %5d  %5.0f\n", goods["type"].text().c_str(), goods["product"].text().c_str(),
                    int(goods["sell_price"]), goods["sell_price"] * medal["sell_value"],
                    Worth::of(goods["product"].text()));
    }
}

} // namespace

int main(int count, char** words)
{
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    const bool is_within = printCampaign(count > 1 ? std::atoi(words[1]) : 10);
    printGoods();
    printArena();
    return is_within ? 0 : 1;
}
