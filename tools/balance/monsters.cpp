#include <algorithm>
#include <cstdio>

#include "Campaigner.h"
#include "Tables.h"

using namespace defence;

namespace {

/// Some of a monster in each of the waves, on both ways.
std::string wavesOf(int enemy, int count, std::initializer_list<int> frames = {48, 240, 420, 600, 800})
{
    constexpr int gap = 30;
    std::string waves;
    for (const int frame : frames)
        for (int way = 0; way < std::min(2, count); ++way)
            waves += "+" + std::to_string(frame + way * gap) + "," + std::to_string(enemy) + "," +
                     std::to_string(way + 1) + "," + std::to_string((count - way - 1) / 2) + "," +
                     std::to_string(gap * 2);
    return waves;
}

/// A monster measures as the enemies do that walk with it: until the first of them passes, be it the one who can't be
/// stopped.
double strengthAlone(const Models& models, const Battle::Documents& place, const std::string& waves)
{
    constexpr double one = 1, weakest = 0.1, strongest = 10000;
    return strengthOf(models, place, waves.substr(1), leaveIt, one, weakest, strongest);
}

} // namespace

/// Each monster walks among trolls, who can do nothing but walk: the more it adds, the less strong all need to be.
void measureMonsters(const Models& models, const std::vector<Battle::Documents>& places)
{
    constexpr int troll = 42, trolls_alone = 30;
    constexpr double hp_of_troll = 510, least = 60;

    std::vector<double> hp; ///< of all trolls that take half of the lives
    for (const auto& place : places)
        hp.push_back(strengthAlone(models, place, wavesOf(troll, 6)) * trolls_alone * hp_of_troll);
    std::string bosses = " ";
    for (const Record& chapter : Tables::rows("places")) bosses += chapter["bosses"].text() + " ";
    for (const Record& monster : Tables::rows("MonsterModelList")) {
        const int id = monster["id"];
        const bool is_boss = bosses.find(" " + monster["id"].text() + " ") != std::string::npos;
        const int trolls = is_boss ? 20 : 10, others = is_boss ? 1 : 15;
        const std::string waves = wavesOf(troll, trolls / 5) + (is_boss ? wavesOf(id, 1, {700}) : wavesOf(id, 3));
        std::vector<double> found;
        for (std::size_t i = 0; i < places.size(); ++i)
            found.push_back((hp[i] / strengthAlone(models, places[i], waves) - trolls * hp_of_troll) / others);
        std::ranges::sort(found);
        std::printf("%d %s: %.0f\n", id, monster["name"].text().c_str(), std::max(least, found[found.size() / 2]));
    }
}
