#include "Campaign.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

#include "Language.h"
#include "Stages.h"
#include "Strength.h"
#include "Tables.h"

namespace {

struct Entry {
    int frame, enemy, route, count, gap;
};

Record kindOf(int enemy)
{
    for (const auto element : Tables::rows("DefenceEnemy").front().node().children())
        if (Record(element)["id"] == enemy) return Record(element);
    return {};
}

/// Returns how much an enemy and its skills add to the difficulty of a battle. The values in the table were measured
/// with `build/balance monsters`.
double toughness(int enemy)
{
    return Tables::find("MonsterModelList", "id", enemy)["tough"];
}

/// Returns the difficulty of a battle as a position in the campaign. In section 3, the normal battles get values from 3
/// to 3.8, the elite battles from 3.9 to 4.7, and the advanced battles 5.
double placeOf(const Record& stage)
{
    constexpr double battles_to_next = 11;

    if (stage["like"].real() > 0) return stage["like"].real();
    return stage["section_id"] + (stage["type"] == advanced ? 2 : (stage["idx"] - 1) / battles_to_next);
}

/// Whether a row of campaign.xml applies to this battle. Rows can be limited to a kind of battle, to one battle of each
/// section, and to the first sections.
bool concerns(const Record& row, const Record& stage)
{
    const char* kind = stage["type"] == advanced ? "advanced" : stage["idx"] > normal_battles ? "elite" : "normal";
    return (row["battles"].text().empty() || row.is("battles", std::string(kind))) &&
           (row["idx"] == 0 || row["idx"].is(stage["idx"])) && (row["to"] == 0 || row["to"] >= stage["section_id"]);
}

/// Returns the factor for the enemies' health in difficult battles, such as elite ones: the product of all `harder`
/// rows of campaign.xml that apply.
double hardnessOf(const Record& stage)
{
    double hardness = 1;
    for (const Record& row : Tables::rows("campaign"))
        if (row.node().name() == std::string("harder") && concerns(row, stage)) hardness *= row["hp"].real();
    return hardness;
}

/// Returns how many lives the player loses when a normal enemy reaches the end of its route. Enemies in the first
/// section cost fewer lives.
int tollOf(const Record& stage)
{
    const Records& rows = Tables::rows("campaign");
    const Record lives = *std::ranges::find_if(rows, [](const Record& row) { return row["toll"] > 0; });
    return stage["section_id"] == 1 ? lives["first"] : lives["toll"];
}

/// Returns the factor for the enemies' health from places.xml: the section's factor, multiplied by the battle's own
/// factor.
double foesOf(const Record& stage)
{
    const Record section = Tables::find("SectionModelList", "id", stage["section_id"]);
    const auto share = [&](const std::string& field) {
        return section[field].text().empty() ? 1 : section[field].real();
    };
    return share("foes") * (stage["type"] == normal ? share("foes" + stage["idx"].text()) : 1);
}

/// Returns the total health of all enemies. The `hp` rows of campaign.xml contain the total for some positions in the
/// campaign. Between these positions, it grows exponentially.
double totalHp(const Record& stage)
{
    const double place = placeOf(stage);
    Record before, next;
    for (const Record& row : Tables::rows("campaign")) {
        if (row.node().name() != std::string("hp")) continue;
        before = next ? next : row;
        next = row;
        if (row["at"].real() >= place) break;
    }
    const double from = before["is"].real(), to = next["is"].real(), way = next["at"].real() - before["at"].real();
    const double share = way > 0 ? std::min(1.0, (place - before["at"].real()) / way) : 1;
    return from * std::pow(to / from, share) * foesOf(stage) * hardnessOf(stage);
}

Record defeatsAt(const World& world, const Record& stage)
{
    return world.find("defeats", "section_id", stage["section_id"], "type", stage["type"], "idx", stage["idx"]);
}

/// Returns a factor for the enemies' health. After several defeats in the same battle, the factor is below 1, so that
/// players don't get stuck. Uses the first `mercy` row of campaign.xml that applies.
double mercyFor(const World& world, const Record& stage)
{
    const Record mercy = *std::ranges::find_if(
        Tables::rows("campaign"), [&](const Record& row) { return row["after"] > 0 && concerns(row, stage); });
    const int lost = defeatsAt(world, stage)["count"];
    return std::pow(mercy["hp"].real(), std::clamp(lost - mercy["after"], 0, int(mercy["most"])));
}

/// Returns the enemies of the battle, spread over the section's routes.
std::vector<Entry> entriesOf(const Record& stage)
{
    std::vector<pugi::xml_node> plans;
    for (const Record& row : Tables::rows("campaign"))
        if (row.node().name() == std::string("plan")) plans.push_back(row.node());
    const auto map = Tables::find("SectionModelList", "id", stage["section_id"]).node().child("map");
    const auto routes = map.child("route_list").children("route");
    const int ways = int(std::distance(routes.begin(), routes.end()));

    std::vector<Entry> entries;
    const auto plan = plans[std::size_t(stage["idx"]) % plans.size()];
    for (const auto element : plan.children("wave")) {
        const Record wave(element);
        const int number = wave["monster"], enemy = stage["mon" + std::to_string(number)];
        const bool boss = number == 4 && stage["is_boss"] > 0;
        int count = boss ? 1 : int(std::lround(wave["count"] * (1 + stage["idx"] / 20.0)));
        // An enemy with a skill comes only a third as often as one without.
        if (!kindOf(enemy)["skill"].is("")) count = (count + 2) / 3;
        for (int way = 0; way < std::min(count, ways); ++way)
            entries.push_back(
                {wave["at"] + way * wave["gap"], enemy, way + 1, (count - way - 1) / ways, wave["gap"] * ways});
    }
    return entries;
}

Record potionModel()
{
    return Tables::find("ItemModelList", "key", "ApPotion");
}

std::string withLevel(const std::string& name, int level)
{
    return withNumbers("Lv.# | ", {level}) + name;
}

} // namespace

std::string Campaign::script(const Record& stage, const World& world)
{
    const std::vector<Entry> entries = entriesOf(stage);
    double tough = 0;
    for (const Entry& entry : entries) tough += toughness(entry.enemy) * (entry.count + 1);
    const double strength = totalHp(stage) * mercyFor(world, stage) / std::max(1.0, tough);
    std::string text = std::to_string(strength) + "," + std::to_string(tollOf(stage)) + "|";
    for (const Entry& entry : entries) {
        if (&entry != &entries.front()) text += "+";
        text += std::to_string(entry.frame);
        for (const int number : {entry.enemy, entry.route, entry.count, entry.gap})
            text += "," + std::to_string(number);
    }
    return text;
}

void Campaign::countDefeats(World& world, const Record& stage, bool is_won)
{
    Record defeats = defeatsAt(world, stage);
    if (is_won) {
        if (defeats) world.remove(defeats);
        return;
    }
    if (!defeats) {
        defeats = world.add("defeats");
        for (const char* field : {"section_id", "type", "idx"}) defeats[field] = stage[field];
    }
    defeats["count"] += 1;
}

bool Campaign::addHeroes(Reply::Element answer, const World& world, int section_id)
{
    auto list = answer.the("hero_list");
    const Record section = world.find("section", "section_id", section_id);
    const std::string lines = section["sub_type"].text();
    bool is_defended = false;
    for (int place = 1; place <= 8; ++place) {
        const Record hero = world.find("hero", "hero_id", section["h" + std::to_string(place)]);
        if (!hero) continue;
        const Record model = Tables::find("HeroModelList", "id", hero["hero_id"]);
        const std::string line = lines.size() >= std::size_t(place) && lines[std::size_t(place) - 1] == '2' ? "2" : "1";
        const int level = hero["sub_type" + line];
        const Record tower =
            Tables::find("HeroUpgradeModelList", "hero_type", model["type"], "sub_type", line, "class_level", level);
        const Record skill(model.node().child("skill1_data"));
        const int atk = Strength::inBattle(world, hero, "atk");
        const double reach = Strength::of(world, hero, "range") + tower["range"].real();

        pugi::xml_document document;
        const Record sent(document.append_child("hero"));
        sent["idx"] = place;
        sent["name"] = withLevel(model["name"].text(), hero["level"]);
        const std::string image = model["image"].text();
        // The hero's portrait without its background.
        sent["image"] = "figure" + image.substr(std::min(image.size(), image.find('/'))) + "_small";
        sent["hero_type"] = model["type"];
        sent["sub_type"] = line;
        sent["tower_level"] = level;
        sent["atk"] = std::to_string(atk * tower["atk"].real());
        sent["hero_atk"] = atk;
        sent["speed"] = std::to_string(Strength::of(world, hero, "speed") * tower["speed"].real());
        sent["range"] = std::to_string(reach * reach);
        sent["skill_id"] = skill["id"];
        sent["skill_name"] = skill["name"];
        sent["skill_image"] = skill["image"];
        sent["shot_action"] = "none";
        sent["shot_param"] = "";
        list.add("hero").fill(sent);
        is_defended = true;
    }
    return is_defended;
}

void Campaign::pay(Turn& turn, int points, int potions)
{
    const Record player = turn.the("player"), potion = turn.stack("item", potionModel()["id"]);
    const int left = potion["count"];
    refund(turn.world);
    if (potion["count"] != left) turn.answer(potion);
    const int ap = player["ap"], cash = player["cash"], held = potion["count"];
    turn.payPoints("ap", points, potions);
    const Record battle = turn.the("battle");
    battle["ap"] = ap - player["ap"];
    battle["cash"] = cash - player["cash"];
    battle["potions"] = held - potion["count"];
}

void Campaign::refund(World& world)
{
    const Record player = world.the("player"), battle = world.the("battle");
    if (battle["did"].text().empty()) return;
    player["ap"] += battle["ap"];
    player["cash"] += battle["cash"];
    if (battle["potions"] > 0) world.find("item", "item_id", potionModel()["id"])["count"] += battle["potions"];
    for (const char* paid : {"ap", "cash", "potions"}) battle[paid] = 0;
}

void Campaign::writeCards(Reply::Element answer, const World& world)
{
    const Record hand = world.the("cards");
    for (int idx = 1; idx <= 3; ++idx) {
        int item = 0, count = 0;
        if (std::sscanf(hand["card" + std::to_string(idx)].text().c_str(), "i%d*%d", &item, &count) != 2) continue;
        auto card = answer.the("stage_card_reward").add("item");
        card.set("idx", idx);
        card.set("type", "Item");
        card.set("type_id", item);
        card.set("amount", count);
    }
}
