// Plays the campaign by itself and tells who wins: build/balance [SECTION]. Each battle is fought with the heroes that
// a player has by then, by three hands: one that leaves all to the towers, one that casts whatever it can, and one that
// waits for the right moment.

#include <algorithm>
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

/// Who has come to this battle: two heroes at first, eight in the second half of the first section, better ones in each
/// chapter. They have learned in half of the elite battles, too, and as much again in training; and they bear weapons.
World playerAt(const Record& stage)
{
    constexpr int types[] = {1, 4, 2, 3}; // Heaven, Mortal, Dark, Nature
    constexpr int battles_of_section = 15, most_enhanced = 5, most_level = 60;

    const int section_id = stage["section_id"], before = (section_id - 1) * battles_of_section + stage["idx"] - 1;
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
    section["section_id"] = section_id;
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

Result play(const Models& models, const Battle::Documents& documents, const std::function<void(Battle&)>& hand)
{
    Result result;
    for (unsigned seed = 0; seed < battles_of_each; ++seed) {
        Battle battle(models, documents, seed);
        while (!battle.isOver() && battle.frames() < most_frames) {
            battle.frame();
            hand(battle);
        }
        result.stars += double(battle.stars()) / battles_of_each;
        result.lives += double(battle.lives()) / battles_of_each;
        result.seconds += battle.frames() / 24.0 / battles_of_each;
    }
    return result;
}

Element table(const char* name)
{
    return Element::parse(Tables::answer(std::string("model/Defence") + name, "en")).root;
}

void playStage(const Models& models, const Record& stage)
{
    const int section_id = stage["section_id"];
    const Record section = Tables::find("SectionModelList", "id", section_id);
    Reply map("en"), heroes("en");
    map.root().add(Record(section.node().child("map")));
    Campaign::addHeroes(heroes.root(), playerAt(stage), section_id);
    const Battle::Documents documents{Element::parse(map.text()).root.child("map"),
                                      Element::parse("<script>" + Campaign::script(stage) + "</script>").root,
                                      {},
                                      Element::parse(heroes.text()).root.child("hero_list")};

    std::printf("%2d-%-2d  %zu heroes ", section_id, int(stage["idx"]), documents.heroes.children().size());
    for (const auto& hand : {leaveIt, castAll, castWell}) {
        const Result result = play(models, documents, hand);
        std::printf(" | %.1f stars, %2.0f lives, %2.0f s", result.stars, result.lives, result.seconds);
    }
    std::printf("\n");
}

} // namespace

int main(int count, char** words)
{
    const int only = count > 1 ? std::atoi(words[1]) : 0;
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    const Models models(table("Tower"), table("Shot"), table("Bullet"), table("Skill"), table("Enemy"));
    std::printf("               | towers alone              | casts whatever it can     | casts well\n");
    for (const Record& stage : Tables::rows("StageModelList"))
        if (stage["type"] == 1 && (only == 0 || stage["section_id"] == only)) playStage(models, stage);
}
