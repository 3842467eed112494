// How often three players win, and what that may be.

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <iterator>

#include "Campaigner.h"
#include "Tables.h"

using namespace defence;

namespace {

struct Player {
    const char* name;
    Hand hand;
};

const Player players[] = {{"careful", castWell}, {"hasty", castAll}, {"careless", leaveIt}};
constexpr int places[] = {1, 5, 10, 20, 40, 60};

struct Mode {
    const char* name;
    int type, from, to;
    struct {
        double least, most;
    } of[std::size(players)]; ///< victories in a hundred first tries, at all places after the first on average
};

constexpr Mode modes[] = {{"battles", normal, 1, 10, {{95, 100}, {75, 98}, {40, 80}}},
                          {"elite", normal, 11, 20, {{85, 100}, {50, 90}, {10, 60}}},
                          {"mode 1", advanced, 1, 1, {{85, 100}, {40, 95}, {5, 70}}},
                          {"mode 2", advanced, 2, 2, {{70, 100}, {25, 85}, {0, 55}}},
                          {"mode 3", advanced, 3, 3, {{45, 90}, {5, 70}, {0, 40}}},
                          {"mode 4", advanced, 4, 4, {{20, 75}, {0, 50}, {0, 25}}}};

/// A place has but one battle of each advanced mode: those of its neighbours count, too. The first chapter has none.
Records stagesAt(int place, const Mode& mode)
{
    constexpr int neighbours = 3;

    Records stages;
    const int around = mode.type == advanced ? neighbours : 0;
    for (int near = place - around; near <= place + around; ++near)
        if (mode.type == normal || Tables::find("SectionModelList", "id", near)["area_id"] > 1)
            std::ranges::copy(stagesOf(near, mode.type, mode.from, mode.to), std::back_inserter(stages));
    return stages;
}

/// Each battle is fought as often as the others.
Result fight(const Models& models, const Journey& journey, const Records& stages, const Hand& hand)
{
    constexpr int battles = 40;

    Result sum;
    for (const Record& stage : stages) {
        const Result one = play(models, documentsOf(stage, journey), hand, battles / unsigned(stages.size()));
        sum.victories += one.victories / double(stages.size());
        sum.stars += one.stars / double(stages.size());
    }
    return sum;
}

} // namespace

bool printChances(const Models& models, const Journey& journey)
{
    std::printf("Victories in a hundred first tries, and stars on average, of a player who casts with care, one who "
                "casts\nwhatever he can, and one who casts nothing. The limits are for all places but the first, where "
                "nobody fails.\n\n%-19s",
                "");
    for (const int place : places) std::printf("| place %-3d", place);
    std::printf("|  limits\n");

    bool holds = true;
    for (const Mode& mode : modes)
        for (std::size_t player = 0; player < std::size(players); ++player) {
            std::printf("%-9s %-9s", player == 0 ? mode.name : "", players[player].name);
            double sum = 0;
            int counted = 0;
            for (const int place : places) {
                const Records stages = stagesAt(place, mode);
                if (stages.empty()) {
                    std::printf("|          ");
                    continue;
                }
                const Result result = fight(models, journey, stages, players[player].hand);
                std::printf("| %3.0f  %.1f ", 100 * result.victories, result.stars);
                std::fflush(stdout);
                if (place == places[0]) continue;
                sum += 100 * result.victories;
                ++counted;
            }
            const long average = std::lround(sum / counted);
            const auto limits = mode.of[player];
            const bool is_within = average >= limits.least && average <= limits.most;
            std::printf("| %3ld of %.0f to %.0f%s\n", average, limits.least, limits.most, is_within ? "" : "  OUTSIDE");
            holds = holds && is_within;
        }
    return holds;
}
