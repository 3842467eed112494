// Checks that the tables of the client and of the local server fit together.

#include <gmock/gmock.h>

#include <set>

#include "OnlineTest.h"
#include "game/data/AttackData.h"
#include "game/data/CReward.h"
#include "game/data/DungeonData.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/PvpData.h"
#include "game/data/QuestData.h"
#include "game/data/RaidData.h"
#include "game/data/Value.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Player.h"
#include "game/data/constant/ConstDefence2.h"
#include "game/data/model/PlayerModels.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

namespace {

using testing::Ge;

using Keys = std::set<std::string>;

// Collects the text of `key` from all rows of a list. A repeated key makes the test fail but
// doesn't stop it, so further repeats are reported too.
Keys keysOf(const Element& table, const char* list, const char* row, const char* key)
{
    Keys keys;
    for (const Element& element : table.child(list).children(row))
        EXPECT_TRUE(keys.insert(element.text(key)).second) << "this key occurs twice: " << element.text(key);
    return keys;
}

// Needs no login, because the tables are read through the client's own constants. The key sets are
// built anew for each test, so repeated keys are reported there as well.
class DefenceTables : public ClientTest {
protected:
    const Element towers = ConstDefence3::TOWER_MODEL_XML.read();
    Keys shots = keysOf(ConstDefence3::SHOT_MODEL_XML.read(), "shot_list", "shot", "key");
    Keys bullets = keysOf(ConstDefence3::BULLET_MODEL_XML.read(), "bullet_list", "bullet", "key");
    Keys skills = keysOf(ConstDefence3::SKILL_MODEL_XML.read(), "skill_list", "skill", "id");
    Keys enemies = keysOf(ConstDefence3::ENEMY_MODEL_XML.read(), "enemy_list", "enemy", "id");

    void expect(const Keys& keys, const std::string& key) { EXPECT_TRUE(keys.contains(key)) << key; }
};

TEST_F(DefenceTables, ReferencesAreValid)
{
    // Two sets of constants describe the towers, and both must know the same keys.
    EXPECT_EQ(keysOf(towers, "tower_list", "tower", "key"),
              keysOf(ConstDefence2::TOWER_MODEL_XML().read(), "tower_list", "tower", "key"));
    // Sets a minimum for the size of each table. Without it, an empty table could let the loops
    // below pass without checking anything.
    EXPECT_THAT(std::vector({shots.size(), bullets.size(), skills.size(), enemies.size()}),
                testing::ElementsAre(Ge(22), Ge(30), Ge(40), Ge(68)));
    for (const Element& tower : towers.child("tower_list").children("tower")) expect(shots, tower.text("base_shot"));
    // Both shots and bullets can contain `fire` elements, and both name a bullet, so a bullet can
    // release others.
    for (const Element& table : {ConstDefence3::SHOT_MODEL_XML.read().child("shot_list"),
                                 ConstDefence3::BULLET_MODEL_XML.read().child("bullet_list")})
        for (const Element& row : table.children())
            for (const Element& fire : row.children("fire")) expect(bullets, fire.text("bullet"));
    for (const Element& enemy : ConstDefence3::ENEMY_MODEL_XML.read().child("enemy_list").children("enemy")) {
        // `skill_param` is the id of another enemy, but only for skills such as "summon1". For
        // other skills it must not be positive, and a summoning skill without it fails too.
        const bool summons = enemy.text("skill").starts_with("summon");
        EXPECT_EQ(enemy.integer("skill_param") > 0, summons) << enemy.text("id");
        if (summons) expect(enemies, enemy.text("skill_param"));
    }
}

TEST_F(DefenceTables, FirstBattleIsComplete)
{
    const Element map = ConstDefence3::TUTORIAL_MAP.read();
    const Keys places = keysOf(map, "tower_list", "tower", "idx"), routes = keysOf(map, "route_list", "route", "idx");
    for (const Element& hero : ConstDefence3::TUTORIAL_HERO.read().children("hero")) {
        expect(places, hero.text("idx"));
        expect(skills, hero.text("skill_id"));
        // The first two characters of the names are not part of the text's key and are cut off. A
        // name shorter than that would make `substr` throw.
        for (const char* name : {"name", "skill_name"})
            EXPECT_NE(L::g(hero.text(name).substr(2)), "") << hero.text(name) << " has no text";
    }
    for (const Element& route : map.child("route_list").children("route")) {
        // Follows only the horizontal part of the route: direction 1 adds the distance, 2
        // subtracts it, and higher ones are vertical. A start at 100 with 300 to the right and 50
        // to the left would end at 350.
        int x = route.integer("start_x");
        for (const Element& leg : route.child("point_list").children("point"))
            if (leg.integer("direction") <= 2)
                x += leg.integer("direction") == 1 ? leg.integer("distance") : -leg.integer("distance");
        EXPECT_EQ(x, 1285) << "route " << route.text("idx") << " leaves the screen on the right";
    }
    const std::string script = ConstDefence3::TUTORIAL_SPAWN.read().text();
    // The entries follow the first "|" and are separated by "+". If there is no "|", `npos + 1`
    // becomes 0 and the whole text is split.
    const auto entries = StringUtil::split(script.substr(script.find('|') + 1), "+");
    EXPECT_EQ(entries.size(), 35u);
    for (const std::string& entry : entries) {
        const auto numbers = StringUtil::split(entry, ",");
        // Stops the test here, because the next lines read the second and third number: the enemy
        // and its route.
        ASSERT_EQ(numbers.size(), 5u) << entry;
        expect(enemies, numbers[1]);
        expect(routes, numbers[2]);
    }
}

TEST_F(DefenceTables, ScenariosUseExistingTextsAndSkills)
{
    // Counts the texts over all six scenarios. The exact total at the end reveals a scenario that
    // was read as empty or lost some of its lines.
    std::size_t lines = 0;
    for (const Element& scenario :
         {ConstDefence3::TUTORIAL_SCENARIO.read(), ConstDefence3::TUTORIAL_SCENARIO2.read(),
          ConstDefence3::TUTORIAL_SCENARIO3.read(), ConstDefence3::TUTORIAL_SCENARIO4.read(),
          ConstDefence3::TUTORIAL_SCENARIO5.read(), ConstDefence3::TUTORIAL_SCENARIO6.read()}) {
        // Ids of events hold within one scenario. They are all gathered before any check, since an
        // event may refer to one that comes later.
        Keys events;
        for (const Element& event : scenario.child("event_list").children("event"))
            events.insert(event.attribute("id"));
        for (const Element& event : scenario.child("event_list").children("event")) {
            // Only the condition "event" has an event's id as its value; the values of other
            // conditions are not looked up.
            if (event.attribute("cond") == "event") expect(events, event.attribute("value"));
            for (const Element& action : event.children()) {
                if (action.name() == "skill") expect(skills, action.attribute("id"));
                if (action.name() == "unlock") expect(events, action.attribute("value"));
                // Just "msg" and "arrow" carry the key of a text. Other actions, and those without
                // text, are skipped and not counted.
                const std::string key = action.name() == "msg" || action.name() == "arrow" ? action.text() : "";
                if (key.empty()) continue;
                EXPECT_NE(L::g(key), "") << key;
                ++lines;
            }
        }
    }
    EXPECT_EQ(lines, 41u);
}

// The lookups of these tests need the data that comes with the login, unlike those of
// `DefenceTables`.
class ServerTables : public OnlineTest {
protected:
    ServerTables() { login(); }

    /// Expects that everything in a reward text such as "i7*3 g0*500" exists.
    static void expectReward(const std::string& code, const std::string& where)
    {
        CRewardQuest rewards;
        rewards.MakeDataWithCode(code);
        // A text from which nothing could be read gives an empty list. The loop below would accept
        // that silently.
        EXPECT_FALSE(rewards.reward_list.empty()) << where << " gives nothing: " << code;
        for (const auto& entry : rewards.reward_list) {
            // An entry matches at most the casts for its own type; the others give null and are
            // skipped. Entries of none of the four types, such as resources, have no model to look
            // up.
            if (const auto* item = dynamic_cast<Item*>(entry.get())) {
                EXPECT_NE(item->model(), nullptr) << where << " " << code;
            }
            if (const auto* piece = dynamic_cast<Equip*>(entry.get())) {
                EXPECT_NE(piece->model(), nullptr) << where << " " << code;
            }
            if (const auto* hero = dynamic_cast<Hero*>(entry.get())) {
                EXPECT_NE(hero->model(), nullptr) << where << " " << code;
            }
            if (const auto* rune = dynamic_cast<Rune*>(entry.get())) {
                EXPECT_NE(rune->model(), nullptr) << where << " " << code;
            }
        }
    }
};

TEST_F(ServerTables, HeroesAndItemsAreComplete)
{
    // Pairs of type and grade. The set ignores repetitions, so 4 types with 6 grades each must
    // give exactly 24.
    std::set<std::pair<std::string, int>> kinds;
    const Keys skills = keysOf(ConstDefence3::SKILL_MODEL_XML.read(), "skill_list", "skill", "id");
    for (const auto& hero : HeroData::getHeroModelList()) {
        kinds.emplace(hero->type, hero->grade);
        // Zero means that the hero has no rebirth. Otherwise the result must exist, have the same
        // type and be exactly one grade higher.
        if (hero->rebirth_hero > 0) {
            const auto reborn = HeroData::getModel(hero->rebirth_hero);
            ASSERT_NE(reborn, nullptr) << hero->name;
            EXPECT_EQ(reborn->grade, hero->grade + 1) << hero->name;
            EXPECT_EQ(reborn->type, hero->type) << hero->name << ": the equipment wouldn't fit";
            EXPECT_TRUE(!hero->rebirth_material.empty() && hero->rebirth_material.size() <= 5) << hero->name;
            // A negative material stands for no particular hero and is accepted as it is. Others
            // must exist and must not be the hero itself.
            for (const int material : hero->rebirth_material)
                EXPECT_TRUE(material < 0 || (material != hero->id && HeroData::getModel(material)))
                    << hero->name << " " << material;
        }
        // Heroes of grade 1 have one skill, those of grades 2 and 3 have two, and those from grade
        // 4 on have three. Only these entries are checked.
        const int has_skills = hero->grade >= 4 ? 3 : hero->grade >= 2 ? 2 : 1;
        for (int i = 0; i < has_skills; ++i) {
            EXPECT_TRUE(skills.contains(std::to_string(hero->skills[i].id))) << hero->name;
            EXPECT_NE(hero->skills[i].desc, "") << hero->name;
        }
        // Each type needs both upgrade lines with four steps, 8 entries in total.
        for (const int line : {1, 2})
            for (const int step : {1, 2, 3, 4})
                EXPECT_NE(HeroData::getUpgrade(hero->type, line, step), nullptr) << hero->type << line << step;
    }
    EXPECT_EQ(kinds.size(), 24u) << "four types of six grades";
    for (const int speaker : {80, 122, 166, 179, 278, 381, 386})
        EXPECT_NE(HeroData::getModel(speaker), nullptr) << speaker << " speaks in dialogs";
    for (const char* key : {"ApPotion",
                            "BpPotion",
                            "RpPotion",
                            "DpPotion",
                            "FastDefenceTicket",
                            "Accelerate",
                            "ProtectEquipUpgrade",
                            "TrainInstant",
                            "SpecialTrain",
                            "Recruit1",
                            "Recruit2",
                            "Recruit3",
                            "Gacha1",
                            "Gacha2",
                            "Gacha3",
                            "RareTax",
                            "BronzeMedal",
                            "SilverMedal",
                            "GoldMedal",
                            "PlatMedal",
                            "SoulStone",
                            "ImbueScroll"})
        EXPECT_NE(ItemData::getItemModelByKey(key), nullptr) << key;
    // From here on, the player's own heroes are checked instead of the models. A piece number of 0
    // marks an empty place for equipment.
    for (const auto& hero : HeroData::getHeroList()) {
        EXPECT_NE(hero->model(), nullptr) << hero->hero_id;
        for (const int piece : hero->equip) EXPECT_TRUE(piece == 0 || EquipData::getEquip(piece)) << hero->hero_id;
    }
}

TEST_F(ServerTables, LevelsMatchTheExperience)
{
    for (const auto& hero : HeroData::getHeroList()) {
        // `next_exp` is a total, not the amount for one level. If level 1 ends at 100 and level 2
        // at 250, then 100 to 249 is level 2. The first level has no row before it and begins at
        // 0.
        const auto row = HeroData::getLevelModel(hero->level), before = HeroData::getLevelModel(hero->level - 1);
        EXPECT_LT(hero->exp, row->next_exp) << hero->model()->name;
        EXPECT_GE(hero->exp, before ? before->next_exp : 0) << hero->model()->name;
    }
    const Player& player = *GameData::player;
    EXPECT_LT(player.vip_exp, GameData::getVip(player.vip)->next_exp);
    // Here the row before is needed without a fallback, so the player of this test must have a VIP
    // level that follows another one.
    EXPECT_GE(player.vip_exp, GameData::getVip(player.vip - 1)->next_exp);
    // The two bounds must differ, so that progress between them can be measured.
    EXPECT_GT(player.next_exp, player.prev_exp);
    for (const auto& quest : QuestData::quest_list) expectReward(quest->reward, quest->name);
    for (const auto& piece : EquipData::getAllEquipList()) EXPECT_GT(piece->sell_cost, 0) << piece->model()->name;
}

TEST_F(ServerTables, TowerValuesAndShopTabsAreValid)
{
    // Goes through 4 types, 2 lines and 4 levels, 32 steps in total. None of them may exceed the
    // maximum that is stored separately for its value.
    for (const char* type : {"Heaven", "Nature", "Mortal", "Dark"})
        for (int line = 1; line <= 2; ++line)
            for (int level = 1; level <= 4; ++level) {
                const auto step = HeroData::getUpgrade(type, line, level);
                ASSERT_NE(step, nullptr) << type << line << level;
                EXPECT_LE(step->display_atk, Value::getNumber("MaxTowerAtk")) << step->name;
                EXPECT_LE(step->display_spd, Value::getNumber("MaxTowerSpd")) << step->name;
                EXPECT_LE(step->display_range, Value::getNumber("MaxTowerRange")) << step->name;
            }
    // The numbers of the shop's tabs: two of them may contain packages only, the third one items
    // only.
    constexpr int packages[] = {2, 3}, items = 4;
    for (const int tab : packages)
        for (const auto& model : ItemData::getShopList(tab)) EXPECT_EQ(model->type, "Package") << model->name;
    for (const auto& model : ItemData::getShopList(items)) EXPECT_EQ(model->type, "Item") << model->name;
}

TEST_F(ServerTables, EveryPictureHasADrawing)
{
    EXPECT_EQ(asOther("local/undrawn"), ""); // `ask()` has a time-out, but the server draws all pictures
}

/// Returns the distance between a point and a route.
double distance(Point at, const Element& route)
{
    // `least` starts so high that any leg is nearer. A route without legs returns this start
    // value.
    double x = std::stod(route.text("start_x")), y = std::stod(route.text("start_y")), least = 1e9;
    for (const Element& leg : route.child("point_list").children("point")) {
        const double from_x = x, from_y = y, way = std::stod(leg.text("distance"));
        // Odd directions add to the coordinate and even ones subtract. Directions 1 and 2 move x,
        // higher ones move y.
        const int direction = int(std::stod(leg.text("direction")));
        (direction < 3 ? x : y) += direction % 2 ? way : -way;
        // Clamping finds the nearest point of a leg, which is parallel to an axis. For a leg from
        // (0, 0) to (100, 0) and a tower at (130, 40), that is (100, 0), and the distance is
        // hypot(30, 40) = 50. `min` and `max` put the ends in order, since a leg can lead
        // backwards.
        least = std::min(least, std::hypot(at.x - std::clamp(at.x, std::min(x, from_x), std::max(x, from_x)),
                                           at.y - std::clamp(at.y, std::min(y, from_y), std::max(y, from_y))));
    }
    return least;
}

TEST_F(ServerTables, TowersStandBesideTheRoads)
{
    // A tower must be farther from the middle of every route than half the width of a road, or it
    // would stand on it.
    constexpr int places = 64, half_a_road = 42;

    for (int id = 1; id <= places; ++id) {
        const auto section = AttackData::getSectionModel(id);
        ASSERT_NE(section, nullptr) << id;
        const Element map = section->map_xml.read();
        EXPECT_GE(map.child("route_list").children("route").size(), 2u) << section->name;
        for (const auto& [place, tower] : section->tower_map)
            for (const Element& route : map.child("route_list").children("route"))
                EXPECT_GT(distance({double(tower.x), double(tower.y)}, route), half_a_road)
                    << section->name << ", tower " << place;
    }
}

TEST_F(ServerTables, AnnouncedEnemiesAppear)
{
    const Element enemies = ConstDefence3::ENEMY_MODEL_XML.read().child("enemy_list");
    // Each row names a battle of the first section and a test for the ability that must appear
    // there. The lambdas capture nothing, so they fit into a plain function pointer.
    struct {
        int battle;
        const char* who;
        bool (*is)(const Element& enemy);
    } const announced[] = {
        {2, "shields", [](const Element& enemy) { return enemy.integer("shield_count") > 0; }},
        {3, "wings", [](const Element& enemy) { return enemy.text("extra") == "fly"; }},
        {4, "shamans", [](const Element& enemy) { return enemy.text("skill") == "heal1"; }},
        {5, "a chieftain", [](const Element& enemy) { return enemy.text("skill") == "summon1"; }},
    };
    for (const auto& row : announced) {
        const auto stage = AttackData::getSectionModel(1)->stage_map.at(row.battle);
        // Counts the matches between the enemies with this ability and the four monsters of the
        // battle. One match is enough.
        int come = 0;
        for (const Element& enemy : enemies.children("enemy"))
            for (const int monster : {stage->mon1, stage->mon2, stage->mon3, stage->mon4})
                come += enemy.integer("id") == monster && row.is(enemy);
        EXPECT_GT(come, 0) << row.who;
    }
}

/// Players choose their towers by the descriptions of the monsters that come.
TEST_F(ServerTables, DescriptionsOfMonstersNameTheirAbilities)
{
    // Compares the whole text, so the wording and the order of the sentences are fixed too. The
    // six monsters cover armour, shields, flight, healing, devouring and reinforcements, besides
    // one without abilities.
    for (const auto& [id, detail] : {std::pair{1, "No special abilities."},
                                     {9, "Lightly armoured. Heals others."},
                                     {17, "Heavily armoured. A shield stops 8 hits. Skills break it at once."},
                                     {32, "Flies. Soft. Lightly armoured. Makes others faster."},
                                     {33, "Lightly armoured. Soft. Devours others, and gains their health."},
                                     {56, "Of ice. Calls reinforcements."}})
        EXPECT_EQ(AttackData::getMonsterModel(id)->detail, detail) << AttackData::getMonsterModel(id)->name;
}

TEST_F(ServerTables, EvolvingEquipmentCanBeWon)
{
    // Gathers the equipment from the advanced battles of all sections. It doesn't matter which
    // section offers a piece, but each of the six must be there.
    std::set<int> found;
    for (const auto& [id, section] : AttackData::section_model_map)
        for (const auto& [number, stage] : section->ah_stage_map)
            for (const auto& thing : stage->display_reward->reward_list)
                if (const auto piece = std::dynamic_pointer_cast<Equip>(thing)) found.insert(piece->equip_id);
    for (int id = 81; id <= 86; ++id) EXPECT_TRUE(found.contains(id)) << EquipData::getModel(id)->name;
}

/// The help of the advanced battles promises rare shards and hero echoes. Each section from the second chapter on must
/// have at least echoes.
TEST_F(ServerTables, AdvancedBattlesBringPieces)
{
    // Echoes must occur in each section, so they are checked in `types`. For shards one place in
    // the whole game is enough, so they are checked here at the end.
    Keys all;
    for (const auto& [id, section] : AttackData::section_model_map) {
        if (section->area_id < 2) continue;
        Keys types;
        for (const auto& [number, stage] : section->ah_stage_map)
            for (const auto& thing : stage->display_reward->reward_list)
                if (const auto item = std::dynamic_pointer_cast<Item>(thing)) types.insert(item->model()->type);
        EXPECT_TRUE(types.contains("HeroPiece")) << section->name;
        // `merge` moves the entries out of `types`, so the check of the section must come before
        // it.
        all.merge(types);
    }
    EXPECT_TRUE(all.contains("EquipPiece"));
}

TEST_F(ServerTables, SectionsAndRewardsAreComplete)
{
    for (const auto& [id, section] : AttackData::section_model_map) {
        EXPECT_EQ(section->reward3_req_count, 45) << section->name;
        for (const auto& reward : section->rewards) {
            // The next check reads the first entry, so an empty list must stop the test.
            ASSERT_FALSE(reward->reward_list.empty()) << section->name;
            EXPECT_EQ(std::dynamic_pointer_cast<Hero>(reward->reward_list.front()), nullptr) << section->name;
        }
        EXPECT_EQ(section->stage_map.size(), 20u) << section->name;
        EXPECT_EQ(section->ah_stage_map.size(), 4u) << section->name;
        EXPECT_EQ(section->GetTowerPosCount(), 8) << section->name;
        // Collects the name of the first reward of each normal battle. Repetitions vanish in the
        // set, so the 20 battles must offer at least five different things.
        Keys finds;
        for (const auto& [number, stage] : section->stage_map) finds.insert(nameOf(*stage->display_reward->first()));
        EXPECT_GE(finds.size(), 5u) << section->name << ": there are too few different rewards";
        // Goes through both maps by pointer, which avoids copying them. A monster number of 0
        // means that the place is unused.
        for (const auto* stages : {&section->stage_map, &section->ah_stage_map})
            for (const auto& [number, stage] : *stages)
                for (const int monster : {stage->mon1, stage->mon2, stage->mon3, stage->mon4})
                    EXPECT_TRUE(monster == 0 || AttackData::getMonsterModel(monster)) << section->name << " " << number;
    }
    for (int reward = 1; reward <= 2; ++reward)
        for (const auto& tier : RaidData::getRewardList(reward)) expectReward(tier->reward, "raid");
    for (int level = 1; level <= GameData::max_vip_level; ++level) {
        // The level's row is used right after this, so a missing one must end the test.
        ASSERT_NE(GameData::getVip(level), nullptr);
        expectReward(GameData::getVip(level)->reward_reach, "VIP " + std::to_string(level));
    }
    for (const auto& floor : DungeonData::getDungeonList()) {
        expectReward(floor->reward, floor->name);
        // The opponent on a floor is looked up among the heroes, not among the monsters.
        EXPECT_NE(HeroData::getModel(floor->mob_id), nullptr) << floor->name;
    }
}

} // namespace
