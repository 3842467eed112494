// How three players get on in the campaign, and what that may be.

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <iterator>
#include <stdexcept>

#include "Campaigner.h"
#include "Tables.h"
#include "nameOf.h"

namespace {

using Battles = std::vector<Traveller::Battle>;

struct Limits {
    double least, most;
};

struct Player {
    const char* name;
    Hand hand;
    Limits elite; ///< victories in a hundred first tries
    Limits lost;  ///< in a hundred battles
};

const Player players[] = {{"careful", castWell, {94, 99}, {2, 10}},
                          {"hasty", castAll, {86, 95}, {5, 15}},
                          {"careless", leaveIt, {72, 88}, {12, 26}}};
constexpr Limits days{36, 54};   ///< that the campaign lasts for the careful one
constexpr int most_defeats = 10; ///< one after the other, where the next place waits: who loses more gives up

int lastPlace()
{
    const Records& places = Tables::rows("SectionModelList");
    return int(std::ranges::count_if(places, [](const Record& place) { return place["id"] < event_places; }));
}

/// The elite battles may wait.
bool isEnd(const Traveller::Battle& battle)
{
    return battle.section_id == lastPlace() && battle.type == normal && battle.idx == easy_battles && battle.stars > 0;
}

/// Plays until the campaign is over. The server has but one clock: each player gets a process of his own.
int begin(const Hand& hand)
{
    constexpr std::size_t longest = 56;

    int ends[2];
    if (::pipe(ends) != 0) throw std::runtime_error("there is no pipe");
    std::fflush(stdout);
    if (::fork() == 0) {
        Traveller player({.hand = hand});
        while (player.calendar().size() < longest && std::ranges::none_of(player.battles(), isEnd)) player.playDay();
        std::FILE* told = ::fdopen(ends[1], "w");
        std::fwrite(player.battles().data(), sizeof(Traveller::Battle), player.battles().size(), told);
        std::fclose(told);
        ::_exit(0);
    }
    ::close(ends[1]);
    return ends[0];
}

Battles end(int pipe)
{
    Battles battles;
    std::FILE* told = ::fdopen(pipe, "r");
    for (Traveller::Battle battle; std::fread(&battle, sizeof battle, 1, told) == 1;) battles.push_back(battle);
    std::fclose(told);
    ::wait(nullptr);
    if (battles.empty()) throw std::runtime_error("a player has fallen over");
    return battles;
}

template <class Test>
double victories(const Battles& battles, Test counts)
{
    int tried = 0, won = 0;
    for (const Traveller::Battle& battle : battles)
        if (battle.tries == 1 && counts(battle)) ++tried, won += battle.stars > 0;
    return tried > 0 ? 100.0 * won / tried : 100;
}

bool isElite(const Traveller::Battle& battle)
{
    return battle.type == normal && battle.idx > easy_battles;
}

bool isEasy(const Traveller::Battle& battle)
{
    return battle.type == normal && battle.idx <= easy_battles;
}

void printChapters(const Battles& battles)
{
    const int chapters = Tables::find("SectionModelList", "id", lastPlace())["area_id"];
    for (int chapter = 1; chapter <= chapters; ++chapter) {
        const auto isHere = [&](const Traveller::Battle& battle) {
            return Tables::find("SectionModelList", "id", battle.section_id)["area_id"] == chapter;
        };
        std::printf(" | %3.0f %3.0f",
                    victories(battles, [&](const auto& battle) { return isHere(battle) && isEasy(battle); }),
                    victories(battles, [&](const auto& battle) { return isHere(battle) && isElite(battle); }));
    }
    for (int mode = 1; mode <= modes; ++mode)
        std::printf("%s%3.0f", mode == 1 ? " | " : " ", victories(battles, [&](const auto& battle) {
                        return battle.type == advanced && battle.idx == mode;
                    }));
    std::printf("\n");
}

bool holds(const char* player, const char* what, double value, Limits limits)
{
    const bool is_within = std::lround(value) >= limits.least && std::lround(value) <= limits.most;
    std::printf("%-9s %-38s %3.0f of %.0f to %.0f%s\n", player, what, value, limits.least, limits.most,
                is_within ? "" : "  OUTSIDE");
    return is_within;
}

/// Where somebody has lost so often that others would give up. Elite battles can wait until he is stronger.
bool printWalls(const char* player, const Battles& battles)
{
    bool any = false;
    for (const Traveller::Battle& battle : battles) {
        if (!isEasy(battle) || battle.lost != most_defeats) continue;
        const Record place = Tables::find("SectionModelList", "id", battle.section_id);
        std::printf("%-9s is stuck at %s, battle %d\n", player, nameOf(place).c_str(), battle.idx);
        any = true;
    }
    return any;
}

} // namespace

bool printChances()
{
    int pipes[std::size(players)];
    Battles told[std::size(players)];
    for (std::size_t i = 0; i < std::size(players); ++i) pipes[i] = begin(players[i].hand);
    for (std::size_t i = 0; i < std::size(players); ++i) told[i] = end(pipes[i]);

    std::printf(
        "Victories in a hundred first tries of a player who casts with care, one who casts whatever he can, and "
        "one who casts\nnothing. They play 75 minutes a day: in each chapter the battles and the elite ones, then "
        "the four advanced modes.\n\n");
    for (std::size_t i = 0; i < std::size(players); ++i) {
        std::printf("%-9s", players[i].name);
        printChapters(told[i]);
    }
    std::printf("\n");

    bool all_hold = true;
    for (std::size_t i = 0; i < std::size(players); ++i) {
        const auto& [name, hand, elite_limits, lost_limits] = players[i];
        const double lost = double(std::ranges::count(told[i], 0, &Traveller::Battle::stars));
        all_hold &= holds(name, "wins of 100 elite battles at first", victories(told[i], isElite), elite_limits);
        all_hold &= holds(name, "loses of 100 battles on the way", 100 * lost / double(told[i].size()), lost_limits);
        all_hold &= !printWalls(name, told[i]);
    }
    const int place = std::ranges::max(told[0], {}, &Traveller::Battle::section_id).section_id;
    std::printf("%-9s has fought %zu battles, and come to place %d\n", players[0].name, told[0].size(), place);
    return all_hold & holds(players[0].name, "days until the last place is held", told[0].back().day, days);
}
