// Tests the rules of the defence battle. Most tests use a small map: a straight road and a tower beside it.

#include <gtest/gtest.h>

#include <algorithm>
#include <cstring>
#include <numeric>

#include "game/data/constant/ConstDefence3.h"
#include "rules/Battle.h"

using namespace defence;

namespace {

// The battle runs at 24 frames a second, so a minute is 1440 frames. The limits of the long loops
// are multiples of it.
constexpr int a_minute = 24 * 60;

// A parse error marks the test as failed with the reason and the markup, but doesn't stop it,
// because a function that returns a value can't use ASSERT.
Element element(const std::string& markup)
{
    const auto parsed = Element::parse(markup);
    EXPECT_TRUE(parsed) << parsed.reason << ": " << markup;
    return parsed.root;
}

// `more` goes inside the enemy element after the basic values, so that a test can add traits,
// armour, shields or a skill.
std::string enemy(int id, double hp, double speed, const std::string& more = "")
{
    return "<enemy><id>" + std::to_string(id) + "</id><hp>" + std::to_string(hp) + "</hp><speed>" +
           std::to_string(speed) + "</speed><atk>1</atk>" + more + "</enemy>";
}

/// A hero who attacks 20 times in 1000 frames (`<speed>`) and reaches 200 pixels (`<range>` is the square of 200).
std::string hero(const std::string& type, int line, int level, double atk = 100, int skill = 0)
{
    // The `<idx>` of 1 puts the hero on the tower with the same index in the test map. A skill of
    // 0 stands for a hero without one.
    return "<hero><idx>1</idx><hero_type>" + type + "</hero_type><sub_type>" + std::to_string(line) +
           "</sub_type><tower_level>" + std::to_string(level) + "</tower_level><atk>" + std::to_string(atk) +
           "</atk><hero_atk>100</hero_atk><speed>20</speed><range>40000</range><skill_id>" + std::to_string(skill) +
           "</skill_id></hero>";
}

/// Battles on a test map. Towers, shots, bullets and skills come from the game.
class Defence : public testing::Test {
protected:
    // The tests change these texts before they call begin(), which reads them anew. In a script,
    // the entries after the bar are joined by "+". The second number of an entry is the enemy's
    // id, the third the route, and the fourth how many more enemies follow the first: 7 gives a
    // group of eight. The second number before the bar repeats the whole list.
    std::string enemies = enemy(1, 1e6, 0.5), script = "1,1|1,1,1,0,1", heroes, scenario = "<scenario/>";
    // The road starts 50 pixels from the tower, well within the 200 pixels that a hero reaches.
    std::string map =
        "<map><tower_list><tower><idx>1</idx><x>500</x><y>300</y></tower></tower_list><route_list><route>"
        "<idx>1</idx><start_x>450</start_x><start_y>300</start_y><point_list><point><direction>1</direction>"
        "<distance>1000</distance></point></point_list></route></route_list></map>";

    // Builds the models and the battle from the current texts. Both replace those of the previous
    // call, so a reference from an earlier call must not be used for the earlier battle any more.
    // The fixed default seed makes two battles with the same texts comparable.
    Battle& begin(unsigned seed = 1)
    {
        models_.emplace(ConstDefence3::TOWER_MODEL_XML.read(), ConstDefence3::SHOT_MODEL_XML.read(),
                        ConstDefence3::BULLET_MODEL_XML.read(), ConstDefence3::SKILL_MODEL_XML.read(),
                        element("<response><enemy_list>" + enemies + "</enemy_list></response>"));
        const Battle::Documents documents{element(map), element("<script>" + script + "</script>"), element(scenario),
                                          element("<hero_list>" + heroes + "</hero_list>")};
        return battle_.emplace(*models_, documents, seed);
    }

    // Counts calls and not frames of the battle: while the story halts it, battle.frames() stands
    // still however often this loop runs.
    static void pass(Battle& battle, int frames)
    {
        while (frames-- > 0) battle.frame();
    }

    /// Runs the battle to its end, which must come within 15 minutes.
    static void fight(Battle& battle)
    {
        // The limit is 15 * 1440 = 21600 calls. A story can halt the battle until a skill is cast,
        // so the loop tries the first hero's skill at the tower whenever the battle is halted.
        for (int i = 0; i < 15 * a_minute && !battle.isOver(); ++i) {
            battle.frame();
            if (battle.story().halts()) battle.cast(0, {500, 300});
        }
        // A failed ASSERT leaves this function but not the test that called it.
        ASSERT_TRUE(battle.isOver());
    }

    /// Returns the damage that ten attacks of one hero do to the first enemy.
    double damageBy(const std::string& one, const std::string& traits)
    {
        // At 20 attacks in 1000 frames, one attack takes 50 frames, so 500 frames hold ten. With
        // an attack of 100 and no bonus, that is 1000 damage. The enemy has a million hit points
        // so that it outlives them, and it is slow so that it stays within reach. The call
        // overwrites `heroes` and `enemies`.
        heroes = one;
        enemies = enemy(1, 1e6, 0.3, "<extra>" + traits + "</extra>");
        Battle& battle = begin();
        pass(battle, 500);
        return battle.enemies()[0].full_hp - battle.enemies()[0].hp;
    }

private:
    // The models are declared before the battle that is built from them, so the battle is
    // destroyed first.
    std::optional<Models> models_;
    std::optional<Battle> battle_;
};

struct Line {
    const char* type;
    int line;
    int struck; ///< number of enemies that one attack at level 4 hits in a dense group of eight
};

// The second line of Nature counts one enemy although it sends four wisps at level 4, since they
// share a target until it falls.
constexpr Line lines[] = {{"Heaven", 1, 6}, {"Heaven", 2, 6}, {"Dark", 1, 8},   {"Dark", 2, 1},
                          {"Nature", 1, 8}, {"Nature", 2, 1}, {"Mortal", 1, 5}, {"Mortal", 2, 8}};

TEST_F(Defence, AbsurdRoadsStayNearTheScreen)
{
    // Each replacement changes the first match: "450" is the start of the road, and "1000" its
    // length. They become -2e9 and 2e9, so the road would begin and end far outside the screen.
    for (const auto& [number, absurd] : {std::pair{"450", "-2e9"}, {"1000", "2e9"}})
        map.replace(map.find(number), std::strlen(number), absurd);
    heroes = hero("Heaven", 1, 4);
    fight(begin());
    // The route is built from the same spoilt map, to see its corners directly. Only x is checked,
    // because the changes concern only x.
    for (const Point& corner : Route(element(map).child("route_list").child("route")).corners())
        EXPECT_LT(std::abs(corner.x), 5000);
}

TEST_F(Defence, EveryTowerDoesItsHerosDamage)
{
    // The trait "immune" keeps out poison, so direct hits add up to exactly 10 * 100 = 1000, while
    // the poison tower does nothing. Without the trait, effects over time make the sum less
    // regular, and a lower limit of 600 has to do.
    for (const Line& line : lines)
        for (int level = 1; level <= 4; ++level) {
            // One side must be a std::string, because == on two `const char*` would compare
            // addresses and not letters.
            const bool poison = line.type == std::string("Nature") && line.line == 1;
            EXPECT_NEAR(damageBy(hero(line.type, line.line, level), "immune"), poison ? 0 : 1000, 0.01)
                << line.type << line.line << level;
            EXPECT_GT(damageBy(hero(line.type, line.line, level), ""), 600) << line.type << line.line << level;
        }
}

TEST_F(Defence, EachTowerHitsItsNumberOfEnemies)
{
    for (const Line& line : lines) {
        enemies = enemy(1, 1e6, 0.3);
        // One enemy and seven more follow each other closely, which makes the dense group.
        script = "1,1|1,1,1,7,2";
        heroes = hero(line.type, line.line, 4);
        Battle& battle = begin();
        // The first 50 frames bring the group onto the road. The next 50 are the time of one
        // attack, so the losses between the two belong to a single attack.
        pass(battle, 50);
        // This must be a copy. A reference would show the later hit points, and no enemy would
        // seem to be struck.
        const std::vector<Enemy> before = battle.enemies().all();
        pass(battle, 50);
        int struck = 0;
        // Comparing by index works because the enemies keep their places in the list, and with a
        // million hit points none of them falls.
        for (std::size_t i = 0; i < before.size(); ++i) struck += battle.enemies().all()[i].hp < before[i].hp;
        EXPECT_EQ(struck, line.struck) << line.type << line.line;
    }
}

TEST_F(Defence, WispsWhoseTargetFallsFindTheNextEnemy)
{
    // The first enemy has 10 hit points and is the faster one, so it walks in front and becomes
    // the first target.
    enemies = enemy(1, 10, 0.4) + enemy(2, 1e6, 0.3);
    script = "1,1|1,1,1,0,1+1,2,1,0,1";
    heroes = hero("Nature", 2, 4);
    Battle& battle = begin();
    // The attack of 100 is split into four wisps of 25. One is enough for 10 hit points, and the
    // other three do 75 to the second enemy. The 48 frames end before a second attack, which would
    // come after 50.
    pass(battle, 48); // one attack with four wisps: one defeats the first enemy, and three hit the second
    EXPECT_EQ(battle.enemies().fallen(), 1);
    EXPECT_NEAR(battle.enemies()[1].hp, 1e6 - 75, 0.01);
}

TEST_F(Defence, TraitsOfEnemiesChangeTheDamage)
{
    struct Row {
        const char *trait, *type;
        int line;
        double least, most; ///< limits of the damage; 1 is the damage to an enemy without traits
    };
    // The rows with equal limits ask for an exact result. "fly" stops the second line of Mortal
    // completely but leaves the first line at 1, and "harmor" doesn't touch the shadows of Dark 2.
    // Several traits are separated by a space, as in the last row.
    const Row rows[] = {{"fire", "Dark", 1, 1.4, 1.6},
                        {"ice", "Dark", 1, 0.4, 0.6},
                        {"plant", "Heaven", 1, 1.4, 1.6},
                        {"plant", "Nature", 1, 0, 0.1},
                        {"fly", "Mortal", 2, 0, 0},
                        {"fly", "Mortal", 1, 1, 1},
                        {"mollusc", "Mortal", 1, 1.4, 1.6},
                        {"mollusc", "Mortal", 2, 0.4, 0.6},
                        {"larmor", "Mortal", 1, 0.6, 0.8},
                        {"harmor", "Dark", 2, 1, 1},
                        {"harmor fire", "Mortal", 2, 0.4, 0.6}};
    for (const Row& row : rows) {
        // Both battles use the same hero and the same seed, so they differ only in the trait. An
        // enemy that loses 1500 instead of 1000 gives a share of 1.5.
        const double share =
            damageBy(hero(row.type, row.line, 1), row.trait) / damageBy(hero(row.type, row.line, 1), "");
        EXPECT_GE(share, row.least) << row.trait << " and " << row.type << row.line;
        EXPECT_LE(share, row.most) << row.trait << " and " << row.type << row.line;
    }
}

TEST_F(Defence, ArmourReducesDamageAndShieldsBlockHits)
{
    enemies = enemy(1, 1e6, 0.3, "<armor>0.25</armor><shield_count>4</shield_count>");
    // Of ten attacks in 500 frames, four are used up by the shields and six do damage. Armour of
    // 0.25 leaves 75 of 100 to the wisps, so the enemy loses 450; the shadows do the full 600. At
    // level 1, an attack takes one shield.
    for (const auto& [wisps_or_shadows, damage] : {std::pair("Nature", 75), std::pair("Dark", 100)}) {
        heroes = hero(wisps_or_shadows, 2, 1);
        Battle& battle = begin();
        // After 190 frames at most four attacks have landed, so four shields must have stopped
        // them all.
        pass(battle, 190);
        EXPECT_EQ(battle.enemies()[0].hp, 1e6);
        pass(battle, 310);
        EXPECT_NEAR(battle.enemies()[0].hp, 1e6 - 6 * damage, 0.01) << "shadows ignore armour";
    }

    heroes = "";
    Battle& struck = begin();
    // One frame brings the enemy onto the road. Before that there is no enemy at index 0 to aim
    // at.
    pass(struck, 1);
    // show() needs neither a hero nor mana: it takes the skill's number, the place and the damage.
    struck.show(10, struck.enemies()[0].at, 100);
    pass(struck, 12);
    EXPECT_EQ(struck.enemies()[0].shields, 0) << "a skill destroys all shields";
    EXPECT_EQ(struck.enemies()[0].hp, 1e6);
}

TEST_F(Defence, PoisonAddsUp)
{
    // In 500 frames the slow hero attacks 10 times and the fast one 30 times. If the poison of all
    // attacks adds up, the ratio is about 3. If a new dose merely replaced the old one, it would
    // stay near 1. The 9 is the length of "<speed>20".
    const std::string slow = hero("Nature", 1, 1);
    std::string fast = slow;
    fast.replace(fast.find("<speed>20"), 9, "<speed>60");
    EXPECT_NEAR(damageBy(fast, "") / damageBy(slow, ""), 3, 0.4);
}

TEST_F(Defence, SkillsHitFlyingEnemies)
{
    for (const int skill : {22, 31, 40}) {
        enemies = enemy(1, 1e6, 0.5, "<extra>fly</extra>");
        Battle& battle = begin();
        pass(battle, 1);
        battle.show(skill, battle.enemies()[0].at, 100);
        pass(battle, 30);
        EXPECT_LT(battle.enemies()[0].hp, 1e6) << skill;
    }
}

TEST_F(Defence, SkillsSlowStunBurnAndPoison)
{
    /// Returns how far an enemy has come after ten seconds, and the damage it has taken.
    const auto under = [this](int skill) {
        // Skill 0 does nothing and gives the undisturbed way, against which the others are
        // measured. The skill is shown before the first frame, near the start of the road, so the
        // enemy walks right into it. 240 frames are ten seconds.
        Battle& battle = begin();
        battle.show(skill, {455, 300}, 1000);
        pass(battle, 240);
        const Enemy& enemy = battle.enemies()[0];
        return std::pair(enemy.way, enemy.full_hp - enemy.hp);
    };
    const auto [freely, nothing] = under(0);
    const auto [slowed, by_ice] = under(3);
    const auto [stunned, by_quake] = under(31);
    EXPECT_LT(slowed, freely * 0.85);
    EXPECT_LT(stunned, freely * 0.9);
    EXPECT_NEAR(by_ice, 1400, 0.01);
    // 1000 from the hit and 500 from burning make 1500.
    EXPECT_NEAR(under(8).second, 1500, 1) << "burning adds half of the skill's damage";
    EXPECT_GT(under(22).second, 2000) << "poison must go on after the hit";
    // Skill 17 must not hinder walking at all. Exact equality is possible because both battles
    // take the same steps.
    EXPECT_EQ(under(17).first, freely);

    Battle& shaken = begin();
    // 24 rounds of 10 frames are the same 240 frames as in `freely`. A stun arrives in each round,
    // and if it always took hold again, the enemy would hardly move.
    for (int i = 0; i < 24; ++i) {
        pass(shaken, 10);
        shaken.show(31, shaken.enemies()[0].at, 0);
    }
    EXPECT_GT(shaken.enemies()[0].way, freely * 0.6) << "between two stuns, the enemy must be able to walk";
}

TEST_F(Defence, SkillsHitOnlyWithinTheirRange)
{
    // The first enemy walks on the road at 300 and the second on the road at 700, so they have the
    // indexes 0 and 1 and stand 400 pixels apart.
    script = "1,1|1,1,1,0,1+1,1,2,0,1";
    map = "<map><tower_list><tower><idx>1</idx><x>500</x><y>300</y></tower></tower_list><route_list>";
    for (const auto& [id, y] : {std::pair(1, 300), std::pair(2, 700)})
        map += "<route><idx>" + std::to_string(id) + "</idx><start_x>450</start_x><start_y>" + std::to_string(y) +
               "</start_y><point_list><point><direction>1</direction><distance>1000</distance></point></point_list></"
               "route>";
    map += "</route_list></map>";
    for (int skill = 1; skill <= 40; ++skill) {
        // An attack of 0 keeps the tower itself from doing damage, so any lost hit points come
        // from the skill.
        heroes = hero("Dark", 1, 1, 0, skill);
        Battle& battle = begin();
        pass(battle, 11 * 24); // until there is enough mana
        ASSERT_TRUE(battle.cast(0, battle.enemies()[0].at)) << skill;
        EXPECT_FALSE(battle.cast(0, battle.enemies()[0].at)) << "the skill must cool down first";
        pass(battle, 60);
        EXPECT_LT(battle.enemies()[0].hp, 1e6) << skill;
        EXPECT_EQ(battle.enemies()[1].hp, 1e6) << skill;
        // After 60 frames the skill must have ended and been removed from the list.
        EXPECT_EQ(battle.skills().all().size(), 0u) << skill;
    }
}

TEST_F(Defence, EnemySkillsHaveADelayAndCanBeInterrupted)
{
    struct Row {
        const char* skill;
        std::function<bool(const Battle&)> happened;
    };
    // Turns a test for one enemy into a test for the whole battle, which is true if at least one
    // enemy passes. The inner function keeps its own copy of the test, since it outlives the call.
    const auto any = [](auto enemy_is) {
        return [enemy_is](const Battle& battle) {
            const auto& all = battle.enemies().all();
            return std::any_of(all.begin(), all.end(), enemy_is);
        };
    };
    // The battle has two enemies, so one summoned enemy makes three and three summoned ones make
    // five.
    const Row rows[] = {{"heal1", any([](const Enemy& enemy) { return enemy.healed > 0; })},
                        {"haste1", any([](const Enemy& enemy) { return enemy.hurries > 0; })},
                        {"consume1", any([](const Enemy& enemy) { return enemy.full_hp > 1e6; })},
                        {"summon1", [](const Battle& battle) { return battle.enemies().all().size() == 3; }},
                        {"summon2", [](const Battle& battle) { return battle.enemies().all().size() == 5; }}};
    script = "1,1|1,1,1,0,1+2,2,1,0,1";
    heroes = hero("Mortal", 2, 1);
    for (const Row& row : rows)
        for (const bool stunned : {false, true}) {
            enemies = enemy(1, 1e6, 0.5) +
                      enemy(2, 1e6, 0.5,
                            "<w>80</w><skill_param>1</skill_param><skill>" + std::string(row.skill) + "</skill>");
            Battle& battle = begin();
            while (battle.enemies().all().size() < 2 || battle.enemies()[1].prepares == 0) battle.frame();
            if (stunned) battle.show(31, battle.enemies()[1].at, 0);
            int frames = 0;
            while (!row.happened(battle) && frames < 60) {
                ++frames;
                battle.frame();
            }
            // An undisturbed skill takes effect after exactly 24 frames, one second. 60 is the
            // limit of the loop and means that the stunned enemy's skill never took effect.
            EXPECT_EQ(frames, stunned ? 60 : 24) << row.skill;
        }
}

TEST_F(Defence, EscapedEnemiesCostLivesAndStars)
{
    struct Row {
        const char* script;
        int lives, stars;
    };
    enemies = enemy(1, 100, 20) + enemy(2, 100, 20, "<atk>2</atk>");
    // A battle starts with 20 lives, and no hero stops the enemies. In the third row, 4 + 1 = 5
    // enemies come twice, so 10 lives remain. In the fourth, 19 escape and 1 life remains. With 31
    // enemies the count stops at 0. An unknown enemy, as in the first row, or zero repetitions
    // cost nothing.
    for (const Row& row : {Row{"1,1|1,9,1,0,1", 20, 3},
                           {"1,1|1,1,1,0,1", 19, 2},
                           {"1,2|1,1,1,4,9", 10, 2},
                           {"1,1|1,1,1,18,9", 1, 1},
                           {"1,1|1,1,1,19,9", 0, 0}, // the last enemy takes the last life
                           {"1,1|1,1,1,30,9", 0, 0},
                           {"1,0|1,1,1,30,9", 20, 3}}) {
        script = row.script;
        Battle& battle = begin();
        fight(battle);
        EXPECT_EQ(battle.lives(), row.lives) << row.script;
        EXPECT_EQ(battle.stars(), row.stars) << row.script;
    }
}

TEST_F(Defence, SkillOfTheTutorialCanAlwaysBeCast)
{
    scenario = ConstDefence3::TUTORIAL_SCENARIO2.read().markup();
    heroes = hero("Dark", 1, 1, 0, 7);
    Battle& battle = begin();
    // Dismisses lines until none is left and returns their number. The 100 calls before each line
    // would move the battle on if the line didn't hold it.
    const auto readLines = [&] {
        int lines = 0;
        for (; battle.story().line(); ++lines) {
            pass(battle, 100);
            battle.nextLine();
        }
        return lines;
    };
    battle.frame();
    EXPECT_EQ(battle.mana(), 0);
    EXPECT_EQ(readLines(), 2);
    pass(battle, 100);
    EXPECT_EQ(battle.frames(), 24) << "a line must pause the battle";
    EXPECT_EQ(readLines(), 5);

    pass(battle, 1000);
    EXPECT_EQ(battle.frames(), 300);
    EXPECT_EQ(readLines(), 2);
    // Without mana, an ordinary cast would fail. The guide asks for this one, so it must succeed
    // all the same.
    battle.setMana(0);
    pass(battle, 100);
    EXPECT_EQ(battle.frames(), 300) << "the battle must wait for the skill";
    ASSERT_TRUE(battle.story().arrow());
    // A copy, since choosing the skill moves the arrow from the skill to the target.
    const Point at_the_skill = battle.story().arrow()->at;
    battle.choose(0);
    const Point where = battle.story().arrow()->at;
    EXPECT_NE(where, at_the_skill);
    EXPECT_FALSE(battle.cast(0, {where.x - 300, where.y})) << "the guide must refuse any other place";
    EXPECT_TRUE(battle.story().halts());
    EXPECT_TRUE(battle.cast(0, where));
    EXPECT_FALSE(battle.story().arrow());
    EXPECT_FALSE(battle.story().line()) << "the praise must wait for the hit";
    const double before = battle.enemies()[0].hp;
    pass(battle, 100);
    EXPECT_LT(battle.enemies()[0].hp, before);
    // The battle stood at 300 and got 100 calls. Fewer than 400 frames mean that the praise
    // appeared and halted it within that time.
    EXPECT_LT(battle.frames(), 400);
    EXPECT_EQ(readLines(), 1);

    heroes = hero("Dark", 1, 1);
    Battle& without_skills = begin();
    // Each round dismisses a line if there is one, so a halt costs few of the 1000 frames. Waiting
    // for a skill would hold the count near 300.
    for (int i = 0; i < 1000; ++i) {
        without_skills.frame();
        without_skills.nextLine();
    }
    EXPECT_GT(without_skills.frames(), 900) << "without skills, the guide must not wait for one";
}

TEST_F(Defence, FirstBattleIsWonByReadingItsLines)
{
    const Models models(ConstDefence3::TOWER_MODEL_XML.read(), ConstDefence3::SHOT_MODEL_XML.read(),
                        ConstDefence3::BULLET_MODEL_XML.read(), ConstDefence3::SKILL_MODEL_XML.read(),
                        ConstDefence3::ENEMY_MODEL_XML.read());
    const Battle::Documents documents{ConstDefence3::TUTORIAL_MAP.read(), ConstDefence3::TUTORIAL_SPAWN.read(),
                                      ConstDefence3::TUTORIAL_SCENARIO.read(), ConstDefence3::TUTORIAL_HERO.read()};
    // Two battles with the same seed run side by side. No skill is cast in either, so the towers
    // have to win alone.
    Battle battle(models, documents, 1), again(models, documents, 1);
    int lines = 0;
    for (int i = 0; i < 3 * a_minute && !battle.isOver(); ++i)
        for (Battle* one : {&battle, &again}) {
            one->frame();
            // The line must be counted before nextLine() removes it. Only the lines of the first
            // battle count.
            lines += one->story().line() && one == &battle;
            one->nextLine();
        }
    EXPECT_EQ(lines, 13);
    EXPECT_EQ(battle.outcome(), Battle::Outcome::Won);
    EXPECT_EQ(battle.frames(), again.frames()) << "the same seed must give the same battle";
    EXPECT_EQ(battle.mana(), again.mana());
}

TEST_F(Defence, BattlesWithInvalidDataEnd)
{
    struct Row {
        const char* what;
        std::function<void()> spoil;
    };
    // Each row spoils some of the texts, and the battle must still end within the limit of
    // fight(). How it ends doesn't matter.
    const Row rows[] = {
        {"no data at all", [&] { map = "<map/>", script = "", enemies = "", heroes = "", scenario = ""; }},
        {"no places", [&] { map = "<map/>"; }},
        {"unknown enemies and routes", [&] { script = "1,1|1,99,1,5,5+1,1,99,5,5+20,1,1,0,0"; }},
        {"a damaged script", [&] { script = "1|x,,1+|+7+1,1,1+2,1,1,-5,-5+nan,1,1,inf,1e99"; }},
        {"billions of enemies", [&] { script = "1e99,-3|1,1,1,999999999,0+1,1,1,999999999,1"; }},
        {"enemies that don't move", [&] { enemies = enemy(1, -5, 0); }},
        {"unknown towers and skills", [&] { heroes = hero("Titan", 9, 9) + hero("Dark", 1, 1, 5, 99); }},
        {"absurd heroes", [&] { heroes = hero("Heaven", 1, 4, 1e300) + "<hero><idx>1</idx><atk>x</atk></hero>"; }},
        {"a summoner of summoners",
         [&] { enemies = enemy(1, 1e6, 0.3, "<skill>summon2</skill><skill_param>1</skill_param>"); }},
        {"a story that never resumes the battle",
         [&] {
             // Nothing in this scenario ends the pause that begins at frame 1.
             scenario =
                 "<scenario><event_list><event cond=\"frame\" value=\"1\"><pause/></event></event_list></scenario>";
         }},
    };
    // Copies of the undamaged texts, which are restored before each row so that the damage of one
    // row doesn't reach the next. The order must match std::tie below: all five are strings, so a
    // mix-up would compile.
    const auto sound = std::tuple(enemies, script, hero("Dark", 1, 1, 100, 7), scenario, map);
    for (const Row& row : rows) {
        std::tie(enemies, script, heroes, scenario, map) = sound;
        row.spoil();
        // Adds the row's name to failures reported inside fight(), which doesn't know the row.
        SCOPED_TRACE(row.what);
        fight(begin());
    }
}

} // namespace
