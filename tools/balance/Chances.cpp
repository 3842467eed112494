// How players get on in the campaign, and what that may be.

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

constexpr int never = 99;

struct Player {
    std::string name;
    Traveller::Habits habits;
    Limits elite{0, 100};  ///< victories in a hundred first tries
    Limits lost{0, 100};   ///< in a hundred battles, until the last place is held
    Limits days{0, never}; ///< until then
};

/// The careless one casts nothing, and hears of the rebirth from the advice after a defeat. The last three are as
/// careful as the first: one has twenty minutes a day, one three hours, and one pays.
const Player all_players[] = {{"careful", {}, {94, 99}, {2, 8}, {30, 50}},
                              {"hasty", {.hand = castAll}, {86, 94}, {5, 15}},
                              {"careless", {.hand = leaveIt, .finds_rebirth = false}, {74, 88}, {10, 24}},
                              {"busy", {.minutes = 20}},
                              {"keen", {.minutes = 180}},
                              {"premium", {.buys = "premium1"}}};
constexpr int most_defeats = 10; ///< one after the other, where the next place waits: who loses more gives up
constexpr std::size_t told_days[] = {1, 7, 30, 60};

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

/// What he has at the end of a day.
std::string standingOf(const std::string& name, const Traveller& player)
{
    const Session& session = player.session();
    const Traveller::Day& day = player.calendar().back();
    char line[256];
    std::snprintf(line, sizeof line, "%-10s %3zu %5d %5d %8d %5d %6d %10d %7d %5d  %s\n", name.c_str(),
                  player.calendar().size(), day.level, day.place, day.silver, day.gold, day.medals,
                  session.has("Accelerate"), session.has("ApPotion"),
                  session.has("TrainInstant") + session.has("SpecialTrain"), day.wish.c_str());
    return line;
}

/// Plays for two months. The server has but one clock: each player gets a process of his own.
int begin(const Player& who)
{
    int ends[2];
    if (::pipe(ends) != 0) throw std::runtime_error("there is no pipe");
    std::fflush(stdout);
    if (::fork() == 0) {
        Traveller player(who.habits);
        std::string standings;
        for (const std::size_t day : told_days) {
            while (player.calendar().size() < day) player.playDay();
            standings += standingOf(who.name, player);
        }
        std::FILE* told = ::fdopen(ends[1], "w");
        const std::size_t battles = player.battles().size();
        std::fwrite(&battles, sizeof battles, 1, told);
        std::fwrite(player.battles().data(), sizeof(Traveller::Battle), battles, told);
        std::fputs(standings.c_str(), told);
        std::fclose(told);
        ::_exit(0);
    }
    ::close(ends[1]);
    return ends[0];
}

struct Story {
    Battles battles; ///< until the campaign is over
    bool is_over = false;
    std::string standings;
};

Story end(int pipe)
{
    Story story;
    std::size_t battles = 0;
    std::FILE* told = ::fdopen(pipe, "r");
    if (std::fread(&battles, sizeof battles, 1, told) != 1) throw std::runtime_error("a player has fallen over");
    story.battles.resize(battles);
    battles = std::fread(story.battles.data(), sizeof(Traveller::Battle), battles, told);
    for (int letter; (letter = std::fgetc(told)) != EOF;) story.standings += char(letter);
    std::fclose(told);
    ::wait(nullptr);
    const auto last = std::ranges::find_if(story.battles, isEnd);
    story.is_over = last != story.battles.end();
    if (story.is_over) story.battles.erase(last + 1, story.battles.end());
    return story;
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

bool holds(const std::string& player, const char* what, double value, Limits limits)
{
    const bool is_within = std::lround(value) >= limits.least && std::lround(value) <= limits.most;
    std::printf("%-10s %-38s %3.0f of %.0f to %.0f%s\n", player.c_str(), what, value, limits.least, limits.most,
                is_within ? "" : "  OUTSIDE");
    return is_within;
}

/// Where somebody has lost so often that others would give up. Elite battles can wait until he is stronger.
bool printWalls(const std::string& player, const Battles& battles)
{
    bool any = false;
    for (const Traveller::Battle& battle : battles) {
        if (!isEasy(battle) || battle.lost != most_defeats + 1) continue;
        const Record place = Tables::find("SectionModelList", "id", battle.section_id);
        std::printf("%-10s is stuck at %s, battle %d\n", player.c_str(), nameOf(place).c_str(), battle.idx);
        any = true;
    }
    return any;
}

} // namespace

bool isPlayer(const std::string& name)
{
    return std::ranges::any_of(all_players, [&](const Player& player) { return player.name == name; });
}

bool printChances(const std::string& name)
{
    std::vector<Player> players(std::begin(all_players), std::end(all_players));
    std::erase_if(players, [&](const Player& player) { return !name.empty() && player.name != name; });
    std::vector<int> pipes;
    std::vector<Story> stories;
    for (const Player& player : players) pipes.push_back(begin(player));
    for (const int pipe : pipes) stories.push_back(end(pipe));

    std::printf(
        "Victories in a hundred first tries: in each chapter the battles and the elite ones, then the four advanced "
        "modes.\nPlayers who cast with care, whatever they can, and nothing, for 75 minutes a day; then careful ones "
        "with less time,\nwith more, and with the premium pack.\n\n");
    for (std::size_t i = 0; i < stories.size(); ++i) {
        std::printf("%-10s", players[i].name.c_str());
        printChapters(stories[i].battles);
    }
    std::printf("\n");

    bool all_hold = true;
    for (std::size_t i = 0; i < stories.size(); ++i) {
        const Battles& battles = stories[i].battles;
        const double lost = 100.0 * double(std::ranges::count(battles, 0, &Traveller::Battle::stars));
        all_hold &=
            holds(players[i].name, "wins of 100 elite battles at first", victories(battles, isElite), players[i].elite);
        all_hold &=
            holds(players[i].name, "loses of 100 battles on the way", lost / double(battles.size()), players[i].lost);
        all_hold &= holds(players[i].name, "days until the last place is held",
                          stories[i].is_over ? battles.back().day : never, players[i].days);
        all_hold &= !printWalls(players[i].name, battles);
    }

    std::printf("\nWhat they have at the end of a day, and what they would like next.\n\n"
                "           day level place   silver  gold medals hourglasses potions books  wish\n");
    for (const Story& story : stories) std::printf("%s\n", story.standings.c_str());
    return all_hold;
}
