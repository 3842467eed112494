// Plays the campaign by itself and tells who wins: build/balance [SECTION]. Each battle is fought with the heroes that
// a player has by then, by three hands: one that leaves all to the towers, one that casts whatever it can, and one that
// waits for the right moment. build/balance monsters measures how much each monster adds to a battle.

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <functional>

#include "Campaign.h"
#include "Files.h"
#include "Tables.h"
#include "rules/Battle.h"

using namespace defence;

namespace {

constexpr int battles_of_each = 20, most_frames = 24 * 60 * 10;
constexpr int normal = 1, advanced = 2; ///< types of stages

/// Who has come to this battle: two heroes at first, eight in the second half of the first section, better ones in each
/// chapter. They have learned in half of the elite battles, too, and as much again in training; and they bear weapons.
/// For the advanced battles they come back later, for each mode from some places further on.
World playerAt(const Record& stage)
{
    constexpr int types[] = {1, 4, 2, 3}; // Heaven, Mortal, Dark, Nature
    constexpr int battles_of_section = 15, most_enhanced = 5, most_level = 60, last_place = 64, later = 4;

    const bool is_advanced = stage["type"] == advanced;
    const double like = stage["like"].real();
    const int section_id = like > 0      ? int(like)
                           : is_advanced ? std::min(last_place, stage["section_id"] + 1 + later * (stage["idx"] - 1))
                                         : int(stage["section_id"]);
    const int before = (section_id - 1) * battles_of_section + (is_advanced || like > 0 ? 0 : stage["idx"] - 1);
    const int chapter = Tables::find("SectionModelList", "id", section_id)["area_id"];
    double exp = 0;
    for (int battle = 0; battle < before; ++battle)
        exp += 2 * Tables::find("StageModelList", "section_id", battle / battles_of_section + 1, "type", 1, "idx",
                                battle % battles_of_section + 1)["exp"];
    int level = 1;
    while (level < most_level && Tables::find("HeroLevelModelList", "level", level)["next_exp"] <= exp) ++level;

    World world("new");
    for (const Record& hero : world.all("hero")) world.remove(hero);
    const Record section = world.the("section");
    section["section_id"] = stage["section_id"];
    section["sub_type"] = "11112222";
    const int count = std::min(8, 2 + before / 3);
    for (int i = 0; i < count; ++i) {
        const Record hero = world.add("hero");
        hero["hero_id"] = types[i % 4] * 100 + 2 * chapter - 1 + i / 4;
        hero["level"] = level;
        hero["enhance"] = std::min(most_enhanced, section_id / 8);
        hero["sub_type1"] = hero["sub_type2"] = level >= 30 ? 4 : level >= 18 ? 3 : level >= 8 ? 2 : 1;
        section["h" + std::to_string(i + 1)] = hero["hero_id"];
        if (section_id == 1) continue;
        const Record weapon = world.add("equip");
        weapon["hero_id"] = hero["hero_id"];
        weapon["equip_id"] = chapter * 10 + 1;
        weapon["level"] = std::min(10, 1 + section_id / 6);
    }
    return world;
}

// The hands

void leaveIt(Battle&) {}

void castAll(Battle& battle)
{
    for (int tower = 0; tower < int(battle.towers().size()); ++tower) {
        const Enemy* first = battle.enemies().first();
        if (first && battle.canCast(tower)) battle.cast(tower, first->at);
    }
}

/// What a skill takes from the enemies around the point, as far as they have it.
double worth(const Battle& battle, const Tower& tower, Point at)
{
    double sum = 0;
    battle.enemies().within(at, tower.skill->reach() * tower.skill->reach(), [&](int number) {
        const Enemy& enemy = battle.enemies()[number];
        double harm = 0;
        for (const Effect& effect : tower.skill->effects)
            harm += effect.atk * double(effect.hits.size()) * tower.hero.hero_atk *
                    enemy.kind->nature.shareOf(powerOf(effect.ailment)) * (1 - enemy.kind->armor);
        sum += std::min(harm, enemy.hp);
    });
    return sum;
}

void castWell(Battle& battle)
{
    constexpr int thinks = 6;
    constexpr double hurry = 200;
    if (battle.frames() % thinks) return;
    int best = -1;
    Point place;
    double most = 0;
    for (int tower = 0; tower < int(battle.towers().size()); ++tower) {
        if (!battle.canCast(tower)) continue;
        const Tower& one = battle.towers()[std::size_t(tower)];
        for (const int number : battle.enemies().walking()) {
            const Enemy& enemy = battle.enemies()[number];
            const double value = worth(battle, one, enemy.at) / one.skill->cost * (enemy.ahead() < hurry ? 3 : 1);
            if (value <= most) continue;
            most = value;
            best = tower;
            place = enemy.at;
        }
    }
    if (best < 0) return;
    const Tower& one = battle.towers()[std::size_t(best)];
    const bool crowded = most * one.skill->cost > 2 * one.hero.hero_atk;
    if (crowded || battle.mana() >= Battle::most_mana) battle.cast(best, place);
}

struct Result {
    double stars = 0, lives = 0, seconds = 0; ///< on average
};

Result play(const Models& models, const Battle::Documents& documents, const std::function<void(Battle&)>& hand,
            unsigned battles = battles_of_each)
{
    Result result;
    for (unsigned seed = 0; seed < battles; ++seed) {
        Battle battle(models, documents, seed);
        while (!battle.isOver() && battle.frames() < most_frames) {
            battle.frame();
            hand(battle);
        }
        result.stars += double(battle.stars()) / battles;
        result.lives += double(battle.lives()) / battles;
        result.seconds += battle.frames() / 24.0 / battles;
    }
    return result;
}

Element table(const char* name)
{
    return Element::parse(Tables::answer(std::string("model/Defence") + name, "en")).root;
}

Element scriptOf(const std::string& text)
{
    return Element::parse("<script>" + text + "</script>").root;
}

Battle::Documents documentsOf(const Record& stage, const std::string& script)
{
    const Record section = Tables::find("SectionModelList", "id", stage["section_id"]);
    Reply map("en"), heroes("en");
    map.root().add(Record(section.node().child("map")));
    Campaign::addHeroes(heroes.root(), playerAt(stage), stage["section_id"]);
    return {Element::parse(map.text()).root.child("map"),
            scriptOf(script),
            {},
            Element::parse(heroes.text()).root.child("hero_list")};
}

void playStage(const Models& models, const Record& stage)
{
    const Battle::Documents documents = documentsOf(stage, Campaign::script(stage));
    std::printf("%2d-%-2d%s %zu heroes ", int(stage["section_id"]), int(stage["idx"]),
                stage["type"] == advanced ? " advanced" : "", documents.heroes.children().size());
    for (const auto& hand : {leaveIt, castAll, castWell}) {
        const Result result = play(models, documents, hand);
        std::printf(" | %.1f stars, %2.0f lives, %2.0f s", result.stars, result.lives, result.seconds);
    }
    std::printf("\n");
}

// The monsters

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

/// How strong these enemies must be to take half of the lives.
double strengthOf(const Models& models, Battle::Documents documents, const std::string& waves)
{
    constexpr int steps = 12, battles = 4;
    constexpr double half = 10;
    double weak = 0.1, strong = 10000;
    for (int step = 0; step < steps; ++step) {
        const double middle = std::sqrt(weak * strong);
        documents.script = scriptOf(std::to_string(middle) + ",1|" + waves.substr(1));
        (play(models, documents, leaveIt, battles).lives >= half ? weak : strong) = middle;
    }
    return std::sqrt(weak * strong);
}

/// Each monster walks among trolls, who can do nothing but walk: the more it adds, the less strong all need to be.
void measureMonsters(const Models& models)
{
    constexpr int troll = 42, trolls_alone = 30;
    constexpr double hp_of_troll = 510, least = 60;

    struct Place {
        Battle::Documents documents;
        double hp; ///< of all trolls that take half of the lives
    };
    std::vector<Place> places;
    for (const int id : {5, 18, 33, 47, 61}) {
        const auto documents =
            documentsOf(Tables::find("StageModelList", "section_id", id, "type", normal, "idx", 10), "");
        places.push_back({documents, strengthOf(models, documents, wavesOf(troll, 6)) * trolls_alone * hp_of_troll});
    }
    std::string bosses = " ";
    for (const Record& chapter : Tables::rows("places")) bosses += chapter["bosses"].text() + " ";
    for (const Record& monster : Tables::rows("MonsterModelList")) {
        const int id = monster["id"];
        const bool is_boss = bosses.find(" " + monster["id"].text() + " ") != std::string::npos;
        const int trolls = is_boss ? 20 : 10, others = is_boss ? 1 : 15;
        const std::string waves = wavesOf(troll, trolls / 5) + (is_boss ? wavesOf(id, 1, {700}) : wavesOf(id, 3));
        std::vector<double> found;
        for (const Place& place : places)
            found.push_back((place.hp / strengthOf(models, place.documents, waves) - trolls * hp_of_troll) / others);
        std::ranges::sort(found);
        std::printf("%d %s: %.0f\n", id, monster["name"].text().c_str(), std::max(least, found[found.size() / 2]));
    }
}

} // namespace

int main(int count, char** words)
{
    const std::string word = count > 1 ? words[1] : "";
    const int only = std::atoi(word.c_str());
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    const Models models(table("Tower"), table("Shot"), table("Bullet"), table("Skill"), table("Enemy"));
    if (word == "monsters") return measureMonsters(models), 0;
    std::printf("               | towers alone              | casts whatever it can     | casts well\n");
    for (const Record& stage : Tables::rows("StageModelList"))
        if (only == 0 || stage["section_id"] == only) playStage(models, stage);
}
