// Simulates a player and prints their progress by day, the income from each part of the game, and what the shop's goods
// are worth. To see the effect of a price or reward, change it in local/server/tables or world/ and run this again.
//   build/economy [DAYS]  fails if the campaign's first section takes more than a day, or if the player has nothing
//                         left to improve at the end

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <sstream>
#include <string>

#include "Files.h"
#include "Leagues.h"
#include "Tables.h"
#include "Traveller.h"
#include "Worth.h"
#include "nameOf.h"

namespace {

/// The daily income from a part of the game. `equipment` is a number of pieces. `things` is the value of all other
/// items, in gold coins.
struct Income {
    double silver = 0, gold = 0, medals = 0, things = 0, equipment = 0;

    void add(const std::string& thing, double amount)
    {
        if (amount <= 0) return;
        switch (thing[0]) {
        case 'g':
            silver += amount;
            break;
        case '$':
            gold += amount;
            break;
        case 'm':
            medals += amount;
            break;
        case 'e':
            equipment += amount;
            break;
        default:
            things += amount * Worth::of(thing + "*1");
        }
    }

    void print(const char* name) const
    {
        const double sum = Worth::of("g0*1") * silver + Worth::of("$0*1") * gold + Worth::of("m0*1") * medals + things;
        std::printf("  %-12s %7.0f %5.0f %6.0f %6.0f %9.1f  %5.0f\n", name, silver, gold, medals, things, equipment,
                    sum);
    }
};

/// Returns the total income from a number of wars, if the player's team comes first, second and third equally often.
Income ofConquest(int wars)
{
    constexpr int teams = 3;
    Income income;
    for (int rank = 1; rank <= teams; ++rank) {
        std::istringstream words(Tables::find("conquest", "place", rank)["reward"].text());
        for (std::string word; words >> word;) {
            const std::size_t star = word.find('*');
            income.add(word.substr(0, star), std::stod(word.substr(star + 1)) * wars / teams);
        }
    }
    return income;
}

void printIncome(const Traveller& player)
{
    constexpr std::pair<const char*, const char*> parts[] = {
        {"defence", "campaign"}, {"pvp/ranking", "arena"},  {"dungeon", "dungeon"},
        {"raid", "boss raid"},   {"event", "Lantern Isle"}, {"guild", "guild"},
        {"quest", "quests"},     {"town", "taxes"},         {"mail", "letters"}};
    constexpr int wars = 5; ///< wars per day, of ten minutes each

    std::printf(
        "\nDAILY INCOME from each part of the game. `items` is their value in gold coins, `equipment` a number of "
        "pieces,\n`total` the value of everything except equipment in gold coins.\n\n"
        "                silver  gold medals  items equipment  total\n");
    const double days = double(player.calendar().size());
    for (const auto& [source, name] : parts) {
        Income income;
        for (Traveller::Day day : player.calendar())
            for (const auto& [thing, amount] : day.books[source]) income.add(thing, amount / days);
        income.print(name);
    }
    ofConquest(wars).print("5 conquests");
}

/// Prints the player's progress. Returns whether the player completes the campaign's first section on the first day,
/// and still has something to improve on the last day.
bool printCalendar(int days)
{
    std::printf(
        "PROGRESS of a player who plays 75 minutes a day and pays nothing: battles of the day, possessions at its end, "
        "and\nwhat the player wants to improve next\n\n"
        "day level section won lost   silver  gold medals  strongest hero      next wish\n");
    Traveller player({.plays_event = true});
    for (int number = 1; number <= days; ++number) {
        player.playDay();
        const Traveller::Day& day = player.calendar().back();
        if (number > 7 && number % 5 > 0 && number < days) continue;
        std::printf("%3d %5d %7d %3d %4d %8d %5d %6d  %-18s  %s\n", number, day.level, day.section, day.won, day.lost,
                    day.silver, day.gold, day.medals, day.strongest.c_str(), day.wish.c_str());
        std::fflush(stdout);
    }
    printIncome(player);
    return player.calendar().front().section > 1 && player.calendar().back().wish != "nothing";
}

void printGoods()
{
    std::printf("\nTHE SHOP: prices in gold coins, and the average value of what a chest or a star ticket brings\n\n");
    std::printf("                           price   value\n");
    for (const Record& item : Tables::rows("ItemModelList")) {
        if (item["shop_type"] <= 0) continue;
        std::printf("  %-22s  %6d", nameOf(item).c_str(), int(item["sell_value"]));
        if (item.is("type", "Package")) std::printf("  %6.0f", Worth::ofContent(item));
        std::printf("\n");
    }
    std::printf("\n");
    for (const Record& ticket : Tables::rows("gacha"))
        if (ticket["price"] > 0)
            std::printf("  %-22s  %6d  %6.0f\n", nameOf(Tables::find("ItemModelList", "key", ticket["key"])).c_str(),
                        int(ticket["price"]), Worth::ofDraw(ticket));
}

/// Prints the income from the arena. Assumes ten battles a day, half of them won.
void printArena()
{
    constexpr int battles = 10, level = 20;

    std::printf(
        "\nTHE ARENA: daily income in each league, in gold coins: from ten battles, and the reward for the last and "
        "the first\nrank\n\n"
        "                       battles  reward\n");
    const Record equal = Leagues::rule("opponent", 2), lost = Leagues::rule("consolation");
    const double silver = (equal["gold"] + lost["gold"]) * level;
    const double find = Worth::ofOneOf(Leagues::rule("finds")["one_of"].text()) * equal["chance"] / 100;
    for (int number = 1; const Record league = Leagues::rule("league", number); ++number) {
        const Record medal = Tables::find("ItemModelList", "key", league["medal"]);
        const double won = equal["medals"] * medal["sell_value"] + find;
        Records tiers = Tables::rows("LeagueRewardModelList");
        std::erase_if(tiers, [&](const Record& tier) { return tier["league"] != number; });
        std::printf("  %-20s %7.0f  %.0f to %.0f\n", nameOf(medal).c_str(),
                    battles / 2 * (won + Worth::of("g0*" + std::to_string(int(silver)))),
                    Worth::of(tiers.back()["reward"].text()), Worth::of(tiers.front()["reward"].text()));
    }
    std::printf(
        "\nTHE MEDAL SHOP: the goods, their price in medals, the value of these medals in gold coins, and the value "
        "of the\ngoods\n\n"
        "  medals  goods   price  value  goods\n");
    for (const Record& goods : Tables::rows("MarketPvpModelList")) {
        const Record medal = Tables::find("ItemModelList", "id", goods["use_item"]);
        const double worth = medal ? medal["sell_value"].real() : Worth::of("m0*1");
        std::printf("  %-7s %-8s %3d  %5.0f  %5.0f\n", goods["type"].text().c_str(), goods["product"].text().c_str(),
                    int(goods["sell_price"]), goods["sell_price"] * worth, Worth::of(goods["product"].text()));
    }
}

} // namespace

int main(int count, char** words)
{
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    const bool is_within = printCalendar(count > 1 ? std::atoi(words[1]) : 30);
    printGoods();
    printArena();
    return is_within ? 0 : 1;
}
