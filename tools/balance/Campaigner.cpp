#include "Campaigner.h"

#include <algorithm>
#include <iterator>

#include "Tables.h"

using namespace defence;

namespace {

/// `travel()` saves the game four times in each section of the campaign: before the battles 1, 6, 11 and 16.
constexpr int parts = 4;

/// Returns the player's saved game at a point of the campaign. For example, `progress` is 7.5 in the middle of
/// section 7.
const World& gameAt(const Journey& journey, double progress)
{
    const auto later = journey.upper_bound(int(progress * parts));
    return later == journey.begin() ? later->second : std::prev(later)->second;
}

/// Returns the saved game of a player who has just reached this battle.
World playerAt(const Record& stage, const Journey& journey)
{
    // Each section has four advanced battles, which are hard. Players win those of section 1 when they have reached
    // sections 2, 6, 10 and 14.
    constexpr int later = 4;

    const double like = stage["like"].real();
    const double progress = like > 0 ? like
                            : stage["type"] == advanced
                                ? stage["section_id"] + 1 + later * (stage["idx"] - 1)
                                : stage["section_id"] + (stage["idx"] - 1) / double(battles_of_section);
    World game = gameAt(journey, progress);
    // Forget earlier defeats. Otherwise the server would make the enemies weaker, to help the player.
    for (const Record& defeats : game.all("defeats")) World::remove(defeats);
    const Record from = game.find("section", "section_id", game.the("battle_to_come")["section_id"]);
    Record section = game.find("section", "section_id", stage["section_id"]);
    if (!section) section = game.add(from);
    section["section_id"] = stage["section_id"];
    section["sub_type"] = from["sub_type"];
    for (const char* tower : {"h1", "h2", "h3", "h4", "h5", "h6", "h7", "h8"}) section[tower] = from[tower];
    return game;
}

} // namespace

int lastSection()
{
    const Records& sections = Tables::rows("SectionModelList");
    return int(
        std::ranges::count_if(sections, [](const Record& section) { return section["id"] < first_event_section; }));
}

Journey travel(int last_section)
{
    constexpr unsigned longest = 90;

    Journey journey;
    Traveller player({});
    player.before_battle = [&](const Record& stage) {
        const int part = stage["section_id"] * parts + (stage["idx"] - 1) * parts / battles_of_section;
        if (stage["type"] != normal || journey.contains(part)) return;
        const World& game = journey.emplace(part, player.session().world).first->second;
        game.the("battle_to_come")["section_id"] = stage["section_id"];
    };
    while (!journey.contains(last_section * parts + parts - 1) && player.calendar().size() < longest) player.playDay();
    return journey;
}

Records stagesOf(int section_id, int type, int from, int to)
{
    Records stages = Tables::rows("StageModelList");
    std::erase_if(stages, [&](const Record& stage) {
        return stage["section_id"] != section_id || stage["type"] != type || stage["idx"] < from || stage["idx"] > to;
    });
    return stages;
}

Battle::Documents documentsOf(const Record& stage, const Journey& journey)
{
    return documentsOf(stage, playerAt(stage, journey));
}
