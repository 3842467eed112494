// Simulates players of the campaign, and checks that the game is neither too easy nor too hard for them.

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <iterator>

#include "Campaigner.h"
#include "Runs.h"
#include "Tables.h"
#include "nameOf.h"

namespace {

// Both ends belong to the permitted range.
struct Limits {
    double least, most;
};

// Counts as the day of completion for a run that doesn't complete its last section, so that such
// runs raise the average instead of being left out.
constexpr int never = 99;

/// A simulated player, and the limits for the average of all their runs.
struct PlayerLimits {
    std::string name, description;
    Traveller::Habits habits;
    Limits elite{0, 100};  ///< percentage of elite battles won at the first attempt
    Limits lost{0, 100};   ///< percentage of battles lost until `last_section` is completed
    Limits days{0, never}; ///< days until `last_section` is completed
    Limits defeats{0, 7};  ///< most failed attempts in a row at the same normal battle
    int last_section = 0;  ///< the simulation ends after this section; 0: after the last one of the campaign
};

// The order here is also the order of the output. Limits that are left out keep the defaults
// above.
const PlayerLimits all_limits[] = {
    {"careful", "casts skills at the right moment, and plays 75 minutes a day", {}, {94, 99}, {2, 8}, {25, 50}},
    {"hasty", "casts every skill as soon as possible", {.caster = castAll}, {86, 94}, {5, 15}},
    {"careless", "casts no skills", {.caster = leaveIt}, {74, 88}, {10, 24}},
    {"keen", "like careful, but plays 3 hours a day", {.minutes = 180}},
    {"newcomer",
     "does only what the game advises; simulated until section 12",
     newcomer,
     {0, 100},
     {5, 20},
     {0, never},
     {0, 5},
     12}};
/// Players should lose fewer battles in the first six sections of the campaign, so that newcomers don't give up.
constexpr int first_sections = 6;
// The limit for defeats needn't be a whole number, because it applies to an average of several
// runs.
constexpr Limits lost_at_first{5, 15}, defeats_at_first{0, 2.5};

// The name must be in the table, because the result of the search is used without a check.
const PlayerLimits& limitsOf(const std::string& name)
{
    return *std::ranges::find(all_limits, name, &PlayerLimits::name);
}

// Joins the complete lists of all runs, not just the battles on the way to the last section.
Battles battlesOf(const Runs& runs)
{
    Battles all;
    for (const Run& run : runs.finished) all.insert(all.end(), run.battles.begin(), run.battles.end());
    return all;
}

// Without any tries, share() gives 100 to avoid a division by zero, but text() gives "-", so that
// the table doesn't show a perfect result for battles that nobody fought. Two victories in three
// tries appear as "67".
struct Tries {
    int all = 0, won = 0;

    double share() const { return all > 0 ? 100.0 * won / all : 100; }
    std::string text() const { return all > 0 ? std::to_string(std::lround(share())) : "-"; }
};

// Counts the battles that pass the test, but leaves out repeated attempts, which would mix in what
// players do after a defeat.
template <class Test>
Tries firstTries(const Battles& battles, Test counts)
{
    Tries tries;
    for (const Traveller::Battle& battle : battles)
        if (battle.tries == 1 && counts(battle)) ++tries.all, tries.won += battle.stars > 0;
    return tries;
}

// Together with isNormal() this covers the battles of type `normal`: the index decides between the
// two. Advanced battles belong to neither.
bool isElite(const Traveller::Battle& battle)
{
    return battle.type == normal && battle.idx > normal_battles;
}

bool isNormal(const Traveller::Battle& battle)
{
    return battle.type == normal && battle.idx <= normal_battles;
}

void printChapters(const Battles& battles)
{
    // The chapter of the last section serves as the number of chapters, so chapters must be
    // numbered from 1 without gaps.
    const int chapters = Tables::find("SectionModelList", "id", lastSection())["area_id"];
    for (int chapter = 1; chapter <= chapters; ++chapter) {
        const auto isHere = [&](const Traveller::Battle& battle) {
            return Tables::find("SectionModelList", "id", battle.section_id)["area_id"] == chapter;
        };
        const Tries plain = firstTries(battles, [&](const auto& battle) { return isHere(battle) && isNormal(battle); });
        const Tries elite = firstTries(battles, [&](const auto& battle) { return isHere(battle) && isElite(battle); });
        std::printf(" | %3s %3s", plain.text().c_str(), elite.text().c_str());
    }
    for (int mode = 1; mode <= modes; ++mode) {
        // For advanced battles, `idx` is the mode and not a position in the section.
        const auto isOfMode = [&](const auto& battle) { return battle.type == advanced && battle.idx == mode; };
        std::printf("%s%3s", mode == 1 ? " | " : " ", firstTries(battles, isOfMode).text().c_str());
    }
    std::printf("\n");
}

// A battle without stars counts as lost. The list must not be empty, because its size is the
// divisor.
double lost(const Battles& battles)
{
    return 100.0 * double(std::ranges::count(battles, 0, &Traveller::Battle::stars)) / double(battles.size());
}

/// Returns the normal battle with the most failed attempts in a row. Ignores elite battles, because players can fight
/// them later, when they are stronger.
Traveller::Battle wallIn(const Battles& battles)
{
    // All zeros, which is also the result if no normal battle was lost. Among equal rows of
    // defeats the first one is kept.
    Traveller::Battle worst{};
    for (const Traveller::Battle& battle : battles)
        if (isNormal(battle) && battle.lost > worst.lost) worst = battle;
    return worst;
}

// Names the worst battle of all runs together. The figure with this name averages the worst battle
// of each run, which can be a different one from run to run. If nothing was lost, the section is
// 0, and the name of section 1 is used.
std::string nameOfWall(const Runs& runs)
{
    const Traveller::Battle wall = wallIn(battlesOf(runs));
    return nameOf(Tables::find("SectionModelList", "id", std::max(1, wall.section_id))) + " " +
           std::to_string(wall.idx);
}

// Ends just before the victory that completes section 6, or contains all battles if the run has no
// such victory.
Battles firstBattles(const Run& run)
{
    return {run.battles.begin(), victoryAt(first_sections, run.battles)};
}

/// A measured value and its limits. `mean` is the average of all runs. `chance` is the uncertainty: two standard
/// errors.
struct Figure {
    std::string what;
    Limits limits;
    double mean = 0, chance = 0;

    // Needs at least two runs, because the variance is divided by their number minus one. For
    // example, 30, 34, 38 and 34 days have a mean of 34 and squares of 32 in total; 32 / 3 / 4 is
    // 2.67, its root 1.63, and so `chance` is 3.3. `measure` is called twice for each run and must
    // give the same value both times.
    template <class Measure>
    Figure(const std::string& what, Limits limits, const std::vector<Run>& finished, Measure measure)
        : what(what), limits(limits)
    {
        const double count = double(finished.size());
        double squares = 0;
        for (const Run& run : finished) mean += measure(run);
        mean /= count;
        for (const Run& run : finished) squares += std::pow(measure(run) - mean, 2);
        chance = 2 * std::sqrt(squares / (count - 1) / count);
    }

    // The whole range from `mean - chance` to `mean + chance` must lie within the limits here, and
    // beyond one of them in isOutside(). With limits of 0 to 7, a mean of 6 +- 2 reaches from 4 to
    // 8 and is neither, while 10 +- 2 is outside.
    bool isInside() const { return mean - chance >= limits.least && mean + chance <= limits.most; }
    bool isOutside() const { return mean + chance < limits.least || mean - chance > limits.most; }
};

// Builds the figures afresh from the finished runs. Both areClear() and holdsAll() use it, so the
// test during the simulation and the printed verdicts follow the same rules.
std::vector<Figure> figuresOf(const Runs& runs)
{
    const PlayerLimits& limits = limitsOf(runs.name);
    std::vector<Figure> figures;
    const auto add = [&](const std::string& what, Limits limits, auto measure) {
        figures.emplace_back(what, limits, runs.finished, measure);
    };
    add("elite battles won at the first attempt, %", limits.elite,
        [](const Run& run) { return firstTries(run.battles, isElite).share(); });
    add("battles lost until the last section, %", limits.lost, [](const Run& run) { return lost(run.on_the_way); });
    // The last battle on the way is the victory that completes the section, so its day is the day
    // of completion.
    add("days until the last section is completed", limits.days,
        [](const Run& run) { return run.is_through ? run.on_the_way.back().day : never; });
    add("defeats in a row at " + nameOfWall(runs), limits.defeats,
        [](const Run& run) { return wallIn(run.on_the_way).lost; });
    // The limits for the first sections apply to newcomers only.
    if (!limits.habits.is_new) return figures;
    add("battles lost in the first 6 sections, %", lost_at_first,
        [](const Run& run) { return lost(firstBattles(run)); });
    add("defeats in a row in the first 6 sections", defeats_at_first,
        [](const Run& run) { return wallIn(firstBattles(run)).lost; });
    return figures;
}

// printPlayers() passes this to simulate(). It demands more than holdsAll(): a figure that is
// merely unsure makes it false.
bool areClear(const Runs& runs)
{
    return std::ranges::all_of(figuresOf(runs), &Figure::isInside);
}

/// Prints all measured values. Returns false if one is clearly outside its limits.
bool holdsAll(const Runs& runs)
{
    const std::vector<Figure> figures = figuresOf(runs);
    for (const Figure& figure : figures) {
        // Being unsure is reported but doesn't count as a failure; only OUTSIDE makes the result
        // false.
        const char* verdict = figure.isOutside() ? "  OUTSIDE" : figure.isInside() ? "" : "  unsure";
        std::printf("%-10s %-42s %5.1f +-%-4.1f  limits: %g to %g%s\n", runs.name.c_str(), figure.what.c_str(),
                    figure.mean, figure.chance, figure.limits.least, figure.limits.most, verdict);
    }
    return std::ranges::none_of(figures, &Figure::isOutside);
}

void printStandings(const Runs& runs)
{
    // One width for each field, in the order of DaySummary::has and of the heading in
    // printPlayers().
    constexpr int widths[DaySummary::fields] = {3, 5, 7, 8, 5, 6, 10, 7, 5};
    for (std::size_t i = 0; i < std::size(told_days); ++i) {
        std::printf("%-10s", runs.name.c_str());
        for (std::size_t field = 0; field < std::size(widths); ++field) {
            double sum = 0;
            for (const Run& run : runs.finished) sum += run.standings[i].has[field];
            std::printf(" %*.0f", widths[field], sum / double(runs.finished.size()));
        }
        // A wish can't be averaged, so that of the first run is shown. There must be at least one
        // finished run.
        std::printf("  %s\n", runs.finished.front().standings[i].wish);
    }
    std::printf("\n");
}

} // namespace

bool isPlayer(const std::string& name)
{
    return std::ranges::count(all_limits, name, &PlayerLimits::name) > 0;
}

// An empty name selects all players. An unknown one selects none, and then the result is true, so
// callers should ask isPlayer() first.
bool printPlayers(const std::string& name)
{
    std::vector<Runs> players;
    for (const PlayerLimits& one : all_limits)
        if (name.empty() || one.name == name)
            players.push_back({one.name, one.habits, one.last_section > 0 ? one.last_section : lastSection(), {}});
    // The players are handed over without any runs; everything printed below needs the runs that
    // this call adds.
    simulate(players, areClear);

    std::printf("SIMULATED PLAYERS\n\n");
    for (const Runs& runs : players)
        std::printf("%-10s %s\n", runs.name.c_str(), limitsOf(runs.name).description.c_str());

    std::printf("\nVICTORIES at the first attempt, in percent: normal and elite battles of each chapter, then the four "
                "advanced modes\n\n");
    for (const Runs& runs : players) {
        std::printf("%-10s", runs.name.c_str());
        printChapters(battlesOf(runs));
    }

    std::printf(
        "\nLIMITS. Each figure is an average of several simulations, with its uncertainty. If it is OUTSIDE its "
        "limits even\nwith the uncertainty, this program fails. \"unsure\" means that it may be outside.\n\n");
    bool all_hold = true;
    // `&=` doesn't stop at the first failure, so the figures of all players are printed.
    for (const Runs& runs : players) all_hold &= holdsAll(runs);

    std::printf("\nPOSSESSIONS at the end of a day, on average, and what one of the players wants to improve next\n\n"
                "           day level section   silver  gold medals hourglasses potions books  next wish\n");
    for (const Runs& runs : players) printStandings(runs);
    return all_hold;
}
