#include "Campaigner.h"

#include <algorithm>
#include <cmath>

#include "Campaign.h"
#include "Tables.h"

using namespace defence;

namespace {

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

} // namespace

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
    const Record section = Tables::find("SectionModelList", "id", stage["section_id"]);
    Reply map("en"), heroes("en");
    map.root().add(Record(section.node().child("map")));
    Campaign::addHeroes(heroes.root(), playerAt(stage, journey), stage["section_id"]);
    return {Element::parse(map.text()).root.child("map"),
            Element::parse("<script>" + Campaign::script(stage) + "</script>").root,
            {},
            Element::parse(heroes.text()).root.child("hero_list")};
}
