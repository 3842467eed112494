// Simulates players and battles of the campaign, to see how hard the game is:
//   build/balance           how players advance; fails if a result is clearly outside its limits
//   build/balance newcomer  the same for one player: careful, hasty, careless, keen or newcomer
//   build/balance rise      whether a newcomer's heroes keep up with the enemies in the first twelve sections
//   build/balance places    for all sections: how strong the enemies are, and how many stars players win
//   build/balance 7         the battles of section 7
//   build/balance monsters  how tough each monster is, and how to remove jumps in difficulty between sections
//   build/balance skills    how much stronger the enemies may be if a hero has a certain skill

#include <algorithm>
#include <array>
#include <cstdio>
#include <cstdlib>
#include <map>

#include "Campaigner.h"
#include "Files.h"
#include "Tables.h"
#include "nameOf.h"

using namespace defence;

namespace {

Element table(const char* name)
{
    return Element::parse(Tables::answer(std::string("model/Defence") + name, "en")).root;
}

/// Returns the enemies' strength, in percent of the strength at which a careful player loses half of the lives.
double pressureOf(const Models& models, const Battle::Documents& documents)
{
    // `half`: number of escaped enemies that take half of the 20 lives. Each enemy takes three lives.
    constexpr double half = 10 / 3.0, range = 10;
    const double strength = std::atof(documents.script.text().c_str());
    return 100 * strength / strengthOf(models, documents, casters.back(), half, strength / range, strength * range);
}

void printBattle(const Models& models, const Journey& journey, const Record& stage)
{
    constexpr unsigned battles = 20;

    const Battle::Documents documents = documentsOf(stage, journey);
    std::printf("%2d%-9s %d heroes", int(stage["idx"]), stage["type"] == advanced ? " advanced" : "",
                int(documents.heroes.children().size()));
    for (const Caster& caster : casters) {
        const Result result = play(models, documents, caster, battles);
        std::printf(" | %.1f stars, %2.0f lives, %2.0f s", result.stars, result.lives, result.seconds);
    }
    std::printf(" | %3.0f%% |", pressureOf(models, documents));
    std::map<int, int> comers;
    for (const Script::Arrival& arrival : Script(documents.script.text()).arrivals) ++comers[arrival.enemy];
    for (const auto& [enemy, count] : comers) std::printf(" %d*%d", count, enemy);
    std::printf("\n");
}

/// Prints the average number of stars that a player wins in the battles `stages`, for each way of casting skills. Then
/// prints the enemies' strength, on average and in the hardest battle.
void printBattles(const Models& models, const Journey& journey, const Records& stages)
{
    constexpr unsigned battles = 4;

    std::array<double, casters.size()> stars{};
    double pressure = 0, most = 0;
    for (const Record& stage : stages) {
        const Battle::Documents documents = documentsOf(stage, journey);
        for (std::size_t caster = 0; caster < casters.size(); ++caster)
            stars[caster] += play(models, documents, casters[caster], battles).stars / double(stages.size());
        const double here = pressureOf(models, documents);
        pressure += here / double(stages.size());
        most = std::max(most, here);
    }
    std::printf(" | %3.1f %3.1f %3.1f %4.0f%% %4.0f%%", stars[0], stars[1], stars[2], pressure, most);
}

void printSections(const Models& models, const Journey& journey)
{
    std::printf("STARS won by a player who casts no skills, by one who casts them as soon as possible, and by one who "
                "casts them\n"
                "at the right moment. Then the strength of the enemies, on average and in the hardest battle: at 100%% "
                "they take\n"
                "half of the lives.\n\n"
                "section                   | battles 1 to 10         | elite battles           | advanced battles\n");
    for (const Record& section : Tables::rows("SectionModelList")) {
        std::printf("%3d %-21s", int(section["id"]), nameOf(section).c_str());
        printBattles(models, journey, stagesOf(section["id"], normal, 1, normal_battles));
        printBattles(models, journey, stagesOf(section["id"], normal, normal_battles + 1, battles_of_section));
        if (section["area_id"] > 1)
            printBattles(models, journey, stagesOf(section["id"], advanced, 1, battles_of_section));
        std::printf("\n");
        std::fflush(stdout);
    }
}

} // namespace

int main(int count, char** words)
{
    const std::string word = count > 1 ? words[1] : "";
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    if (word.empty() || isPlayer(word)) return printPlayers(word) ? 0 : 1;
    const Models models(table("Tower"), table("Shot"), table("Bullet"), table("Skill"), table("Enemy"));
    if (word == "rise") return measureRise(models), 0;
    const int section = std::atoi(word.c_str());
    const Journey journey = travel(section > 0 ? section : lastSection());
    if (word == "places") return printSections(models, journey), 0;
    if (word == "monsters") return measureMonsters(models, journey), 0;
    if (word == "skills") return measureSkills(models, journey), 0;
    std::printf("The player casts ... | no skills                 | skills as soon as possible | skills at the right "
                "moment | enemies: their strength (100%% takes half of the lives), and number*monster\n");
    for (const int type : {normal, advanced})
        for (const Record& stage : stagesOf(section, type, 1, battles_of_section)) printBattle(models, journey, stage);
}
