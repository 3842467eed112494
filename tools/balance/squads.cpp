// build/balance squads: measures whether the squad with more power wins.

#include <chrono>
#include <cstdio>
#include <random>

#include "Campaigner.h"
#include "Tables.h"
#include "squads/Fight.h"

namespace {

// All random squads draw from this one generator, so an additional draw changes every squad after
// it, until the next `seed(1)`.
std::mt19937 numbers;

// Both ends are included, and `from` must not be greater than `to`.
int between(int from, int to)
{
    return std::uniform_int_distribution(from, to)(numbers);
}

/// Returns a squad of random heroes of similar levels. `kind` can limit the choice: `"grade", 6` takes only heroes of
/// grade 6.
template <class... Kind>
Squad anySquad(int size, int level, const Kind&... kind)
{
    constexpr int most_enhance = 3;
    Records models = Tables::rows("HeroModelList");
    std::erase_if(models, [&](const Record& model) { return !model.is(kind...); });
    Squad squad;
    for (int place = 1; place <= size; ++place) {
        // The filter has to leave at least one model, or the range would be 0 to -1. A model can
        // be drawn more than once for the same squad.
        const Record& model = models[between(0, int(models.size()) - 1)];
        // The levels spread by 3 in both directions: a squad of level 30 has heroes from 27 to 33.
        // Callers must therefore pass a level well above 3.
        squad.fighters.push_back(Squads::fighter(model["id"], level + between(-3, 3), between(0, most_enhance)));
        squad.fighters.back().place = place;
    }
    return squad;
}

/// Returns the squad with changed health and attack, so that its total power is `power`.
Squad scaled(Squad squad, double power)
{
    // Every fighter gets the same factor, which keeps the proportions within the squad. To bring a
    // power of 800 to 400, the factor is 0.5, and a fighter with 200 `hp` and 40 `atk` keeps 100
    // and 20. The squad's power must not be 0.
    const double by = power / squad.power();
    for (Fighter& fighter : squad.fighters) {
        fighter.hp *= by;
        fighter.atk *= by;
    }
    return squad;
}

// Collects the results of many battles for one printed line. It holds totals, which only `print()`
// divides by the number of battles. `shortest` starts at a huge value so that the first battle
// replaces it.
struct Sum {
    int battles = 0, won = 0;
    double seconds = 0, shortest = 1e9, longest = 0, events = 0, milliseconds = 0;

    // The seed is the number of battles added so far. The same pair therefore fights differently
    // each time it is added, while a new run of the program repeats the same seeds.
    void add(const Squad& own, const Squad& other)
    {
        const auto begins = std::chrono::steady_clock::now();
        const Fight fight(own, other, unsigned(battles));
        // The clock stops before the results are read, so the figure covers the construction of
        // the `Fight` and nothing else.
        milliseconds += std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begins).count();
        // 24 frames are one second: a fight of 240 frames lasts 10 s.
        const double lasts = fight.frames() / 24.0;
        ++battles;
        won += fight.won();
        seconds += lasts;
        shortest = std::min(shortest, lasts);
        longest = std::max(longest, lasts);
        events += fight.field().events();
    }

    // Needs at least one battle, because everything is divided by `battles`. With 7 victories in
    // 10 battles, it prints 70%.
    void print(const char* what) const
    {
        std::printf("%-34s %3.0f%% won | %4.1f s (%2.0f to %2.0f) | %3.0f events | %.2f ms\n", what,
                    100.0 * won / battles, seconds / battles, shortest, longest, events / battles,
                    milliseconds / battles);
    }
};

/// Lets squads of equal power fight, to measure two advantages: heroes of the same race who stand side by side, and a
/// race that is strong against the opponents' race, such as Heaven against Dark.
void measureLineUps()
{
    constexpr int pairs = 200, seeds = 5, level = 30;
    for (const int size : {4, 5, 8}) {
        Sum ordered, better;
        // Starting again from the same seed makes the squads of one size independent of what was
        // measured before.
        numbers.seed(1);
        for (int pair = 0; pair < pairs; ++pair) {
            const Squad other = anySquad(size, level), own = scaled(anySquad(size, level), other.power());
            // Only one side is arranged, and the other keeps its random order. With equal power, a
            // share of victories above 50% therefore points to the order.
            Squad arranged = own;
            Squads::arrange(arranged.fighters);
            const Squad dark = anySquad(size, level, "type", "Dark"),
                        heaven = scaled(anySquad(size, level, "type", "Heaven"), dark.power());
            // 200 pairs with 5 seeds give 1000 battles for each printed line.
            for (int seed = 0; seed < seeds; ++seed) {
                ordered.add(arranged, other);
                better.add(heaven, dark);
            }
        }
        std::printf("%d heroes of equal power\n", size);
        ordered.print("  heroes of a race side by side");
        better.print("  only Heaven against only Dark");
    }
}

} // namespace

void measureSquads()
{
    constexpr int pairs = 100, seeds = 5, places = 8;
    constexpr std::pair<const char*, double> ratios[] = {{"half the other squad's power", 0.5},
                                                         {"0.7 times", 0.7},
                                                         {"equal power", 1},
                                                         {"1.3 times", 1.3},
                                                         {"twice", 2}};

    std::printf("BATTLES BETWEEN SQUADS: victories, the duration, the lines of the log, and the time to calculate a "
                "battle\n\n");
    for (const auto& [what, ratio] : ratios) {
        Sum alike, few, simple, lone;
        // No draw depends on `ratio`, so every ratio gets the same random choices. The lines of
        // different ratios then differ by power, not by luck of the draw.
        numbers.seed(1);
        for (int pair = 0; pair < pairs; ++pair) {
            const int level = between(5, 55);
            const Squad other = anySquad(places, level);
            const Squad own = scaled(anySquad(places, level), ratio * other.power());
            // The total power is the same as with eight heroes, so each hero of a smaller squad is
            // stronger on average.
            const Squad less = scaled(anySquad(between(4, places), level), ratio * other.power());
            const Squad gods = anySquad(places, level, "grade", 6);
            const Squad humble = scaled(anySquad(places, level, "grade", 1), ratio * gods.power());
            // Dividing by `ratio` undoes the scaling of `own`: at 0.5, a squad with a power of 500
            // meets a guardian of 1000. The guardian is thus about as strong as `other`.
            const Squad guardian = Squads::guardian(other.fighters.front().hero_id, int(own.power() / ratio));
            for (int seed = 0; seed < seeds; ++seed) {
                alike.add(own, other);
                few.add(less, other);
                simple.add(humble, gods);
                lone.add(own, guardian);
            }
        }
        alike.print(what);
        few.print("  with 4 to 8 heroes against 8");
        simple.print("  grade 1 against grade 6");
        lone.print("  8 heroes against a guardian");
    }
    measureLineUps();
}
