// How players get on in the campaign, and what that may be.

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdio>
#include <iterator>
#include <stdexcept>

#include "Campaigner.h"
#include "Tables.h"
#include "nameOf.h"

namespace {

using Battles = std::vector<Traveller::Battle>;

// Both ends count as inside, and holds() compares them with a rounded value.
struct Limits {
    double least, most;
};

// Counts as the day on which a life holds its last place if it never does. It is more than the 60
// days simulated, so such a life pulls the average up, and as an upper limit it lets any average
// pass.
constexpr int never = 99;

// The default limits accept any percentage and any number of days, so a player without limits of
// his own can fail only by his defeats in a row.
struct Player {
    std::string name;
    Traveller::Habits habits;
    Limits elite{0, 100};  ///< victories in a hundred first tries
    Limits lost{0, 100};   ///< in a hundred battles, until the last place is held
    Limits days{0, never}; ///< until then
    int defeats = 10;      ///< at most, one after the other, where the next place waits: who loses more gives up
    int last_place = 0;    ///< where we leave him; 0: that of the campaign
};

/// The careless one casts nothing. The next three are as careful as the first: one has twenty minutes a day, one three
/// hours, and one pays. The newcomer does what the game tells him, and nothing else.
const Player all_players[] = {{"careful", {}, {94, 99}, {2, 8}, {25, 50}},
                              {"hasty", {.hand = castAll}, {86, 94}, {5, 15}},
                              {"careless", {.hand = leaveIt}, {74, 88}, {10, 24}},
                              {"busy", {.minutes = 20}},
                              {"keen", {.minutes = 180}},
                              {"premium", {.buys = "premium1"}},
                              {"newcomer", {.hand = castLate, .is_new = true}, {0, 100}, {5, 20}, {0, never}, 6, 12}};
constexpr int first_places = 6; ///< of a newcomer, who stays when all goes well there
constexpr Limits lost_at_first{5, 15}, defeats_at_first{0, 2};
// Must ascend, because begin() plays the same life on from one of these days to the next.
constexpr std::size_t told_days[] = {1, 7, 30, 60};
// Also the divisor of the averages, and the step by which play() tells which pipes belong to which
// player.
constexpr int lives_of_each = 6; ///< one depends much on luck

int lastPlaceOf(const Player& player)
{
    return player.last_place > 0 ? player.last_place : lastPlace();
}

/// The victory with which somebody holds a place. The elite battles may wait.
Battles::const_iterator victoryAt(int place, const Battles& battles)
{
    // Finds the first such victory in the order of the list, or the end of the list if there is
    // none. beginsWell() can use either as the end of a range, but end() must tell them apart
    // before it adds 1.
    return std::ranges::find_if(battles, [&](const Traveller::Battle& battle) {
        return battle.section_id == place && battle.type == normal && battle.idx == easy_battles && battle.stars > 0;
    });
}

/// What he has at the end of a day.
struct Standing {
    static constexpr int fields = 9; ///< the day, level, place, silver, gold, medals, hourglasses, potions, books
    std::array<double, fields> has{};
    char wish[64] = "";

    Standing() = default;
    explicit Standing(const Traveller& player)
    {
        // Needs at least one played day, because the last entry of the calendar is read.
        const Session& session = player.session();
        const Traveller::Day& day = player.calendar().back();
        has = {double(player.calendar().size()),
               double(day.level),
               double(day.place),
               double(day.silver),
               double(day.gold),
               double(day.medals),
               double(session.has("Accelerate")),
               double(session.has("ApPotion")),
               double(session.has("TrainInstant") + session.has("SpecialTrain"))};
        // Cuts a longer wish to 63 characters and a final zero. With the text inside the struct
        // and no pointer, a Standing can go through the pipe as plain bytes.
        std::snprintf(wish, sizeof wish, "%s", day.wish.c_str());
    }
};

using Standings = std::array<Standing, std::size(told_days)>;

/// Two months of somebody's life in the game.
struct Life {
    Battles battles; ///< until the campaign is over
    bool is_over = false;
    Standings standings;
};

/// The server has but one clock: each life gets a process of its own.
int begin(const Player& who, int luck)
{
    int ends[2];
    if (::pipe(ends) != 0) throw std::runtime_error("there is no pipe");
    // Empties the buffer first, so that the child doesn't get a copy of text that is still waiting
    // to be printed.
    std::fflush(stdout);
    // If fork() fails, the parent goes on as usual, and end() throws because nothing comes out of
    // the pipe.
    if (::fork() == 0) {
        Traveller player(who.habits, luck);
        Standings standings;
        const auto goesOn = [&] { return player.session().player()["last_section"] <= lastPlaceOf(who); };
        // The days are totals, not steps: after day 7 the same life goes on to day 30. Who passes
        // his last place on day 40 plays no further, so his standing for day 60 shows day 40
        // again.
        for (std::size_t i = 0; i < standings.size(); ++i) {
            while (player.calendar().size() < told_days[i] && goesOn()) player.playDay();
            standings[i] = Standing(player);
        }
        // end() must read in this order: the number of battles, the battles, the standings. They
        // travel as raw bytes, so whatever is added to these types must not point to memory of the
        // child.
        std::FILE* told = ::fdopen(ends[1], "w");
        const std::size_t battles = player.battles().size();
        std::fwrite(&battles, sizeof battles, 1, told);
        std::fwrite(player.battles().data(), sizeof(Traveller::Battle), battles, told);
        std::fwrite(&standings, sizeof standings, 1, told);
        // Writes out what is still in the buffer. The child leaves with _exit(), which doesn't do
        // that, so without this line the end of the data would be lost.
        std::fclose(told);
        ::_exit(0);
    }
    ::close(ends[1]);
    // The caller must pass this to end(), which closes it. As the parent has already closed its
    // own writing end, a child that dies early causes an end of file there, not an endless wait.
    return ends[0];
}

Life end(const Player& who, int pipe)
{
    Life life;
    // Stays 0 if the first read fails, so that the list is merely made empty before the error is
    // thrown.
    std::size_t battles = 0;
    std::FILE* told = ::fdopen(pipe, "r");
    bool is_whole = std::fread(&battles, sizeof battles, 1, told) == 1;
    life.battles.resize(battles);
    is_whole = is_whole && std::fread(life.battles.data(), sizeof(Traveller::Battle), battles, told) == battles &&
               std::fread(&life.standings, sizeof life.standings, 1, told) == 1;
    std::fclose(told);
    ::wait(nullptr);
    // Thrown only after the pipe is closed and a child has been waited for. It need not be the
    // child just read, but there is one wait for each child, so none is left over.
    if (!is_whole) throw std::runtime_error("a player has fallen over");
    // Keeps the battles up to and including the victory at the last place. If it is the 200th of
    // 230 battles, the last 30 go. Without that victory all stay, and the life is not over.
    const auto last = victoryAt(lastPlaceOf(who), life.battles);
    life.is_over = last != life.battles.end();
    if (life.is_over) life.battles.erase(last + 1, life.battles.end());
    return life;
}

/// All lives of somebody.
struct Story {
    Player player;
    std::vector<Life> lives;
    // The battles of all lives joined together, so that percentages are taken over all of them at
    // once.
    Battles battles;
};

/// All live at the same time.
std::vector<Story> play(const std::vector<Player>& players)
{
    // Starts all processes before the first pipe is read, or else the lives would run one after
    // the other. A child whose pipe is full waits until its turn comes.
    std::vector<int> pipes;
    for (const Player& player : players)
        for (int luck = 1; luck <= lives_of_each; ++luck) pipes.push_back(begin(player, luck));
    std::vector<Story> stories;
    for (std::size_t i = 0; i < pipes.size(); ++i) {
        // The pipes are sorted by player, with six in a row for each. So a new story begins at 0,
        // 6, 12 and so on, and the number of stories so far is the index of its player: at 12
        // there are two, and players[2] follows.
        if (i % lives_of_each == 0) stories.push_back({players[stories.size()]});
        Story& story = stories.back();
        story.lives.push_back(end(story.player, pipes[i]));
        const Battles& battles = story.lives.back().battles;
        story.battles.insert(story.battles.end(), battles.begin(), battles.end());
    }
    return stories;
}

// Later tries at the same battle don't count. For example, 47 victories in 50 first tries give 94.
// Without any first try the result is 100, which avoids a division by zero.
template <class Test>
double victories(const Battles& battles, Test counts)
{
    int tried = 0, won = 0;
    for (const Traveller::Battle& battle : battles)
        if (battle.tries == 1 && counts(battle)) ++tried, won += battle.stars > 0;
    return tried > 0 ? 100.0 * won / tried : 100;
}

// Within a place, the elite battles come after the easy ones, so the index alone separates them.
// Advanced battles are neither.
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
    // Takes the chapter of the campaign's last place as the number of chapters, which relies on
    // chapters being numbered from 1 without gaps.
    const int chapters = Tables::find("SectionModelList", "id", lastPlace())["area_id"];
    for (int chapter = 1; chapter <= chapters; ++chapter) {
        const auto isHere = [&](const Traveller::Battle& battle) {
            return Tables::find("SectionModelList", "id", battle.section_id)["area_id"] == chapter;
        };
        std::printf(" | %3.0f %3.0f",
                    victories(battles, [&](const auto& battle) { return isHere(battle) && isEasy(battle); }),
                    victories(battles, [&](const auto& battle) { return isHere(battle) && isElite(battle); }));
    }
    // In an advanced battle `idx` is the mode, not the position within the place.
    for (int mode = 1; mode <= modes; ++mode)
        std::printf("%s%3.0f", mode == 1 ? " | " : " ", victories(battles, [&](const auto& battle) {
                        return battle.type == advanced && battle.idx == mode;
                    }));
    std::printf("\n");
}

bool holds(const Player& player, const std::string& what, double value, Limits limits)
{
    // Rounds before it compares, so that the verdict fits whole numbers: with limits of 5 to 15, a
    // value of 4.6 or 15.4 is still inside, but 15.5 becomes 16 and is outside.
    const bool is_within = std::lround(value) >= limits.least && std::lround(value) <= limits.most;
    std::printf("%-10s %-38s %3.0f of %.0f to %.0f%s\n", player.name.c_str(), what.c_str(), value, limits.least,
                limits.most, is_within ? "" : "  OUTSIDE");
    return is_within;
}

// A battle with no stars is a lost one. Needs at least one battle, because their number is the
// divisor.
double lost(const Battles& battles)
{
    return 100.0 * double(std::ranges::count(battles, 0, &Traveller::Battle::stars)) / double(battles.size());
}

/// Where he has lost most often, one time after the other. Elite battles can wait until he is stronger.
bool findsNoWall(const Player& player, const Battles& battles, Limits defeats)
{
    // Starts with zeros, and only a longer row of defeats replaces it, so the first of several
    // equal ones stays.
    Traveller::Battle worst{};
    for (const Traveller::Battle& battle : battles)
        if (isEasy(battle) && battle.lost > worst.lost) worst = battle;
    // Without any defeat the place is still 0, and the name of place 1 is printed instead.
    const Record place = Tables::find("SectionModelList", "id", std::max(1, worst.section_id));
    return holds(player, "loses in a row at " + nameOf(place) + " " + std::to_string(worst.idx), worst.lost, defeats);
}

bool beginsWell(const Story& story)
{
    // Collects what each life fought before the victory that holds place 6; that victory is not
    // included. A life that never got so far gives all its battles.
    Battles battles;
    for (const Life& life : story.lives)
        battles.insert(battles.end(), life.battles.begin(), victoryAt(first_places, life.battles));
    const std::string places = "the first " + std::to_string(first_places) + " places";
    // An array rather than `&&`, so that the second line is printed even if the first result is
    // outside.
    const bool results[] = {holds(story.player, "loses of 100 battles in " + places, lost(battles), lost_at_first),
                            findsNoWall(story.player, battles, defeats_at_first)};
    return std::ranges::count(results, false) == 0;
}

bool holdsAll(const Story& story)
{
    const Player& player = story.player;
    double days = 0;
    // For example, five lives that end on day 40 and one that doesn't end give (5 * 40 + 99) / 6 =
    // 49.8 days, which rounds to 50.
    for (const Life& life : story.lives) days += life.is_over ? life.battles.back().day : never;
    // The entries are evaluated from left to right, and each call prints its line, so this is also
    // the order of the output. Only a new player gets the two further checks of beginsWell().
    const bool results[] = {
        holds(player, "wins of 100 elite battles at first", victories(story.battles, isElite), player.elite),
        holds(player, "loses of 100 battles on the way", lost(story.battles), player.lost),
        holds(player, "days until the last place is held", days / lives_of_each, player.days),
        findsNoWall(player, story.battles, {0, double(player.defeats)}), !player.habits.is_new || beginsWell(story)};
    return std::ranges::count(results, false) == 0;
}

void printStandings(const Story& story)
{
    // One width for each field, in the order of Standing::has. The heading in printChances() names
    // the columns in the same order.
    constexpr int widths[Standing::fields] = {3, 5, 5, 8, 5, 6, 10, 7, 5};
    for (std::size_t i = 0; i < std::size(told_days); ++i) {
        std::printf("%-10s", story.player.name.c_str());
        for (std::size_t field = 0; field < std::size(widths); ++field) {
            double sum = 0;
            for (const Life& life : story.lives) sum += life.standings[i].has[field];
            std::printf(" %*.0f", widths[field], sum / lives_of_each);
        }
        // Wishes have no average, so the one of the first life is shown.
        std::printf("  %s\n", story.lives.front().standings[i].wish);
    }
    std::printf("\n");
}

} // namespace

bool isPlayer(const std::string& name)
{
    return std::ranges::count(all_players, name, &Player::name) > 0;
}

// The name must be one that isPlayer() accepts, because the result of the search is used without a
// check.
const Traveller::Habits& habitsOf(const std::string& name)
{
    return std::ranges::find(all_players, name, &Player::name)->habits;
}

bool printChances(const std::string& name)
{
    std::vector<Player> players(std::begin(all_players), std::end(all_players));
    std::erase_if(players, [&](const Player& player) { return !name.empty() && player.name != name; });
    // Returns when all lives are over, so nothing is printed before that.
    const std::vector<Story> stories = play(players);

    std::printf(
        "Victories in a hundred first tries: in each chapter the battles and the elite ones, then the four advanced "
        "modes.\nPlayers who cast with care, whatever they can, and nothing, for 75 minutes a day; then careful ones "
        "with less time,\nwith more, and with the premium pack; and a newcomer, until place 12. Each lives %d "
        "times.\n\n",
        lives_of_each);
    for (const Story& story : stories) {
        std::printf("%-10s", story.player.name.c_str());
        printChapters(story.battles);
    }
    std::printf("\n");

    // `&=` calls holdsAll() for the remaining players even after one has failed, so that all their
    // results are printed.
    bool all_hold = true;
    for (const Story& story : stories) all_hold &= holdsAll(story);

    std::printf("\nWhat they have at the end of a day, on average, and what one of them would like next.\n\n"
                "           day level place   silver  gold medals hourglasses potions books  wish\n");
    for (const Story& story : stories) printStandings(story);
    return all_hold;
}
