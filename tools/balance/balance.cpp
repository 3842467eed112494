// Plays the campaign by itself and tells who wins: build/balance for all places, build/balance PLACE for the battles of
// one. Each battle is fought with the heroes that a player has by then, as build/economy tells, by three hands: one
// that leaves all to the towers, one that casts whatever it can, and one that waits for the right moment.
// build/balance monsters measures how much each monster adds to a battle, build/balance squads whether power tells who
// wins when squads fight, build/balance arena how the campaign's player fares there.

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdio>
#include <cstdlib>

#include "Campaign.h"
#include "Files.h"
#include "Playing.h"
#include "Tables.h"
#include "Traveller.h"

using namespace defence;

namespace {

constexpr int normal = 1, advanced = 2; ///< types of stages
constexpr int battles_of_place = 20, elite = 10;

const std::array<Hand, 3> hands = {leaveIt, castAll, castWell};

using Journey = std::vector<Traveller>; ///< the same player before each battle of the campaign

Journey travel()
{
    Journey journey{Traveller()};
    for (const Record& stage : Tables::rows("StageModelList"))
        if (stage["type"] == normal && stage["like"].real() == 0) {
            journey.push_back(journey.back());
            journey.back().win(stage);
        }
    return journey;
}

/// Who comes to this battle. For the advanced ones a player comes back later, for each mode from some places further
/// on.
World playerAt(const Record& stage, const Journey& journey)
{
    constexpr int later = 4;

    const double like = stage["like"].real();
    const double place = like > 0 ? like
                         : stage["type"] == advanced
                             ? stage["section_id"] + 1 + later * (stage["idx"] - 1)
                             : stage["section_id"] + (stage["idx"] - 1) / double(battles_of_place);
    const auto battle = std::size_t(std::lround((place - 1) * battles_of_place));
    return journey[std::min(battle, journey.size() - 1)].gameAt(stage["section_id"]);
}

Element table(const char* name)
{
    return Element::parse(Tables::answer(std::string("model/Defence") + name, "en")).root;
}

Battle::Documents documentsOf(const Record& stage, const Journey& journey)
{
    const Record section = Tables::find("SectionModelList", "id", stage["section_id"]);
    Reply map("en"), heroes("en");
    map.root().add(Record(section.node().child("map")));
    Campaign::addHeroes(heroes.root(), playerAt(stage, journey), stage["section_id"]);
    return {Element::parse(map.text()).root.child("map"),
            Element::parse("<script>" + Campaign::script(stage) + "</script>").root,
            {},
            Element::parse(heroes.text()).root.child("hero_list")};
}

/// How strong the enemies are, in percent of those who would take half of the lives from the best hand.
double pressureOf(const Models& models, const Battle::Documents& documents)
{
    constexpr double range = 10;
    const std::string script = documents.script.text();
    const double strength = std::atof(script.c_str());
    return 100 * strength /
           strengthOf(models, documents, script.substr(script.find('|') + 1), hands.back(), strength / range,
                      strength * range);
}

void printBattle(const Models& models, const Journey& journey, const Record& stage)
{
    constexpr unsigned battles = 20;

    const Battle::Documents documents = documentsOf(stage, journey);
    std::printf("%2d%-9s %d heroes", int(stage["idx"]), stage["type"] == advanced ? " advanced" : "",
                int(documents.heroes.children().size()));
    for (const Hand& hand : hands) {
        const Result result = play(models, documents, hand, battles);
        std::printf(" | %.1f stars, %2.0f lives, %2.0f s", result.stars, result.lives, result.seconds);
    }
    std::printf(" | %3.0f%%\n", pressureOf(models, documents));
}

/// Ten battles of a place, or the advanced ones, on average.
void printBattles(const Models& models, const Journey& journey, const Records& stages)
{
    constexpr unsigned battles = 4;

    std::array<double, hands.size()> stars{};
    double pressure = 0, most = 0;
    for (const Record& stage : stages) {
        const Battle::Documents documents = documentsOf(stage, journey);
        for (std::size_t hand = 0; hand < hands.size(); ++hand)
            stars[hand] += play(models, documents, hands[hand], battles).stars / double(stages.size());
        const double here = pressureOf(models, documents);
        pressure += here / double(stages.size());
        most = std::max(most, here);
    }
    std::printf(" | %3.1f %3.1f %3.1f %4.0f%% %4.0f%%", stars[0], stars[1], stars[2], pressure, most);
}

Records stagesOf(int section_id, int type, int from, int to)
{
    Records stages = Tables::rows("StageModelList");
    std::erase_if(stages, [&](const Record& stage) {
        return stage["section_id"] != section_id || stage["type"] != type || stage["idx"] < from || stage["idx"] > to;
    });
    return stages;
}

void printPlaces(const Models& models, const Journey& journey)
{
    std::printf(
        "Stars of who leaves all to the towers, who casts whatever he can, and who waits for the right moment. Then\n"
        "how strong the enemies are: at 100%% they take half of his lives; on average, and in the hardest battle.\n\n"
        "place                     | battles 1 to 10         | elite battles           | advanced battles\n");
    for (const Record& place : Tables::rows("SectionModelList")) {
        const std::string name = place["name"].text();
        std::printf("%3d %-21s", int(place["id"]), name.substr(0, name.find(" |")).c_str());
        printBattles(models, journey, stagesOf(place["id"], normal, 1, elite));
        printBattles(models, journey, stagesOf(place["id"], normal, elite + 1, battles_of_place));
        if (place["area_id"] > 1) printBattles(models, journey, stagesOf(place["id"], advanced, 1, battles_of_place));
        std::printf("\n");
        std::fflush(stdout);
    }
}

} // namespace

int main(int count, char** words)
{
    const std::string word = count > 1 ? words[1] : "";
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    const Models models(table("Tower"), table("Shot"), table("Bullet"), table("Skill"), table("Enemy"));
    const Journey journey = travel();
    if (word.empty()) return printPlaces(models, journey), 0;
    if (word == "squads") return measureSquads(), 0;
    if (word == "arena") return measureArena(journey), 0;
    if (word == "monsters") {
        std::vector<Battle::Documents> places;
        for (const int id : {5, 18, 33, 47, 61})
            places.push_back(documentsOf(stagesOf(id, normal, elite, elite).front(), journey));
        return measureMonsters(models, places), 0;
    }
    std::printf("            who casts:  | nothing                   | whatever he can           | at the right moment "
                "      | enemies\n");
    for (const int type : {normal, advanced})
        for (const Record& stage : stagesOf(std::atoi(word.c_str()), type, 1, battles_of_place))
            printBattle(models, journey, stage);
}
