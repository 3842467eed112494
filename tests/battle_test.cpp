// Tests of the battle page: first with a fake battle engine, then with the real engine from its module.

#include <gmock/gmock.h>

#include "OnlineTest.h"
#include "QuietEngine.h"
#include "game/common/InterSwf.h"
#include "game/data/AttackData.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/TutorialLogic.h"
#include "game/display/page/pop/DefencePage.h"
#include "game/display/popup/main/SimplePopup.h"
#include "lib/L.h"
#include "platform/App.h"
#include "platform/Classes.h"

namespace {

using testing::Contains;
using testing::ElementsAre;

// Checks the battle page from two sides. The BattlePage tests read the commands that the fake
// engine records in `told`, and they publish a battle's result or lift the curtain themselves. The
// BattleEngine tests log in, let game time pass with seconds() and tap like a player, so they
// judge by the screen, the log and the marks that arrive. Results of both kinds of battle travel
// through InterSwf::defence_result_updater. A campaign battle that is opened with a script begins
// only with realStart(), while the first battle begins by itself.
const auto& told = QuietEngine::told;

class BattlePage : public ClientTest {};

// There is no login() and no realStart() here: opening the page must be enough to bring the engine
// to "start". The 7 in "prepare" is the id of the player, who must therefore exist before the page
// opens.
TEST_F(BattlePage, FirstBattleNeedsNoServerAndLeadsToTheTown)
{
    GameData::updatePlayer(Element::parse("<r><player><id>7</id></player></r>").root);
    Page::open<DefencePage>(Battle{Battle::First});
    EXPECT_THAT(told, ElementsAre("create tower_list shot_list bullet_list skill_list enemy_list",
                                  "prepare 7 map/03-15 4.5 1 8", "start"));
    InterSwf::defence_result_updater.update(0, "");
    EXPECT_EQ(told.back(), "stop");
    EXPECT_THAT(shown(), ElementsAre("bg", "frame"));
}

TEST_F(BattlePage, CampaignBattleWaitsForTheCurtain)
{
    const auto element = [](const char* markup) { return Element::parse(markup).root; };
    GameData::updatePlayer(element("<r><player><id>7</id></player></r>"));
    // The page looks up section 4 in this table. Area 2 and the name go into "header", and map/04
    // goes into "prepare". For index 5, the header is "header 2 4 5 0 Marble Bridge".
    AttackData::initSectionModel(
        element("<r><section_model_list><section_model><id>4</id><area_id>2</area_id><name>Marble"
                " Bridge</name><map><image>map/04</image></map></section_model></section_model_list></r>"));
    struct Case {
        const char* step;
        int index;
        const char* scenario;
    };
    // The scenario "1" is expected only at the tutorial step "defence", and battle 5 is the last
    // one to get it: index 6 gives an empty text again. The first element names its type, and the
    // braces after it take the same type.
    for (const Case& it : {Case{"none", 1, ""}, {"defence", 1, "1"}, {"defence", 5, "1"}, {"defence", 6, ""}}) {
        TutorialLogic::type = it.step;
        Page::open<DefencePage>(Battle{Battle::Stage, 4, it.index}, element("<script>1,1|</script>"),
                                element("<hero_list><hero/></hero_list>"));
        // With fewer than two entries, `told.size() - 2` would wrap around, because the size is
        // unsigned. The last entry must be "prepare", not "start", as the page still holds the
        // battle back.
        ASSERT_GE(told.size(), 2u);
        EXPECT_EQ(told[told.size() - 2], "header 2 4 " + std::to_string(it.index) + " 0 Marble Bridge");
        EXPECT_EQ(told.back(), "prepare 7 map/04 1,1 " + std::string(it.scenario) + " 1");
    }
    // This is the page of the last round. A cast to a reference throws if the page has another
    // type, so the test fails here instead of working on a wrong object.
    dynamic_cast<DefencePage&>(*Page::getPage("defence")).realStart();
    EXPECT_EQ(told.back(), "start");
}

// The fixture doesn't log in by itself, so each test must call login() before it opens a battle.
class BattleEngine : public OnlineTest {};

TEST_F(BattleEngine, FirstBattleCanBePlayedToItsEnd)
{
    login();
    std::vector<int> marks;
    const auto listening =
        InterSwf::defence_result_updater.watch([&](int mark, const std::string&) { marks.push_back(mark); });
    Page::open<DefencePage>(Battle{Battle::First});
    int lines = 0, casts = 0;
    const std::string mana = "text_mana";
    // The limit is 24 * 180 = 4320 steps of 1/24 second, which is three minutes of game time. If
    // no result has come by then, `marks` is still empty and the first check after the loop fails.
    for (int i = 0; i < 24 * 180 && marks.empty(); ++i) {
        seconds(1.0 / 24);
        if (canTap("story")) {
            tap("story");
            ++lines;
        }
        // A skill is tried only at i = 99, 199 and so on, about every four seconds, while story
        // lines are looked for at each step.
        if (i % 100 != 99) continue;
        waitForCover();
        if (!canTap("story")) { // casts a skill, unless a line of the story is shown
            const int before = std::stoi(text(mana));
            tap("slot_0");
            tap(Point{400, 420});
            // The comparison adds 1 if the mana fell and 0 if not, so taps that cast nothing don't
            // count.
            casts += std::stoi(text(mana)) < before;
        }
    }
    // Exactly one result may arrive. It must be above 0, because 0 is the mark of a battle that
    // the player gave up.
    EXPECT_THAT(marks, ElementsAre(testing::Gt(0)));
    EXPECT_EQ(lines, 13);
    EXPECT_GT(casts, 2);
    EXPECT_THAT(shown(), Contains("frame"));
}

TEST_F(BattleEngine, HeaderNamesTheBattle)
{
    login();
    // Index 20 is shown as elite battle 10, ten less than the index. The number before the name
    // isn't the section's id: section 9 shows "1." and section 14 shows "2.", while section 101
    // shows none.
    for (const auto& [battle, header] : {std::pair{Battle{Battle::Stage, 9, 10}, "1. Foxglove Hill: Battle 10"},
                                         {Battle{Battle::Stage, 9, 20}, "1. Foxglove Hill: Elite battle 10"},
                                         {Battle{Battle::Advanced, 14, 2}, "2. Toad Marsh: Nightmare"},
                                         {Battle{Battle::Stage, 101, 2}, "Lantern Isle: Battle 2"},
                                         {Battle{Battle::First}, "First battle"}}) {
        Page::open<DefencePage>(battle);
        EXPECT_EQ(text("text_title"), header);
    }
}

/// If each escaped enemy costs more than one life, a message explains the cost, but only once. Golems cost twice as
/// much.
TEST_F(BattleEngine, TellsOnceHowManyLivesAnEnemyCosts)
{
    login();
    // The order matters, because the client remembers what it has told. The number before the bar
    // is the cost of an enemy: 3 is told once and not again in the third battle. The group 60,14,1
    // doubles the upper end, and "3–6" is a new message. At a cost of 1, nothing is told, even
    // with that group.
    const std::vector<std::pair<std::string, std::string>> battles = {
        {"1|48,1,1+60,14,1", ""}, {"3|48,1,1", "3"}, {"3|48,1,1", ""}, {"3|48,1,1+60,14,1", "3–6"}, {"1|48,1,1", ""}};
    for (const auto& [enemies, told] : battles) {
        const auto script = Element::parse("<script>1," + enemies + "</script>");
        Page::open<DefencePage>(Battle{Battle::Stage, 2, 1}, script.root, Element::parse("<hero_list/>").root);
        Page::get<DefencePage>()->realStart();
        seconds(1);
        EXPECT_EQ(canTap("story"), !told.empty()) << enemies;
        if (told.empty()) continue;
        EXPECT_EQ(text("text_line"), L::g("UI_DEFENCE_TEXT_TOLL", told));
        tap("story");
        EXPECT_FALSE(canTap("story"));
    }
}

/// Taps beside the battlefield must not cast a skill, because each skill costs mana.
TEST_F(BattleEngine, OnlyATapOnTheFieldCastsTheSelectedSkill)
{
    struct Row {
        const char* what;
        std::function<void()> act; ///< what the player does after selecting a skill
        bool stays_selected = true;
    };
    const Point field{400, 420}, outside{1300, 420};
    const Row rows[] = {
        {"only selecting it", [] {}},
        {"tapping its slot again", [&] { tap("slot_0"); }, false},
        {"the pause button", [&] { tap("btn_pause"), tap("btn_go_on"); }},
        {"the back key", [&] { backKey(), tap("btn_go_on"); }},
        {"releasing the pointer outside", [&] { Stage::press(field), Stage::release(outside); }},
        {"closing a popup", [&] { SimplePopup::load("A letter has arrived."), tap("btn_ok"); }},
    };
    login();
    const auto script = Element::parse("<script>1000,1|1,1,1,9,24</script>"),
               heroes = Element::parse("<hero_list><hero><idx>1</idx><hero_type>Dark</hero_type><sub_type>1</sub_type>"
                                       "<tower_level>1</tower_level><skill_id>1</skill_id></hero></hero_list>");
    const auto mana = [] { return std::stoi(text("text_mana")); };
    for (const Row& row : rows) {
        SCOPED_TRACE(row.what);
        Page::open<DefencePage>(Battle{Battle::Stage, 2, 1}, script.root, heroes.root);
        Page::get<DefencePage>()->realStart();
        seconds(2);
        const int before = mana();
        tap("slot_0");
        row.act();
        // Mana may rise while the action runs, so only a fall shows that a skill was cast.
        EXPECT_GE(mana(), before);
        tap(field);
        EXPECT_EQ(mana() < before, row.stays_selected);
    }
}

TEST_F(BattleEngine, PauseStopsTheBattleAndGivingUpEndsItOnce)
{
    login();
    int results = 0;
    const auto listening =
        InterSwf::defence_result_updater.watch([&](int mark, const std::string&) { results += mark == 0; });
    Page::open<DefencePage>(Battle{Battle::First});
    seconds(0.5);
    backKey();
    seconds(1);
    // The second press comes while the game is paused already, and the popup must still be there
    // after it.
    backKey();
    ASSERT_TRUE(canTap("btn_go_on")) << "the back key must always pause";
    // If the battle ran on behind the popup, a story line would be there right after btn_go_on.
    seconds(30);
    tap("btn_go_on");
    EXPECT_FALSE(canTap("story")) << "no frame has passed yet";
    seconds(1);
    EXPECT_TRUE(canTap("story"));
    tap("story");
    backKey();
    tap("btn_give_up");
    // A second result would have time to arrive here, and `results` would become 2.
    seconds(10);
    EXPECT_EQ(results, 1);
}

/// The player switches to another window while a battle is loading. The battle must wait for the player's return.
TEST_F(BattleEngine, BeginsPausedWhileThePlayerIsAway)
{
    login();
    const auto script = Element::parse("<script>1,1|48,1,1</script>"), heroes = Element::parse("<hero_list/>");
    struct Case {
        const char* name;
        std::function<void()> leave, come_back;
    };
    for (const Case& it : {Case{"minimized", App::events.deactivate, App::events.activate},
                           {"another window has the focus", [] { App::events.focus_changed(false); },
                            [] { App::events.focus_changed(true); }}}) {
        SCOPED_TRACE(it.name);
        logged();
        it.leave();
        Page::open<DefencePage>(Battle{Battle::First});
        seconds(30);
        it.come_back();
        EXPECT_TRUE(hasLogged("bgm_defence"));
        tap("btn_go_on");
        EXPECT_FALSE(canTap("story")) << "no frame has passed yet";

        // Here the player leaves and returns before realStart(). The page must remember the
        // absence, although the player is back when the battle begins.
        Page::open<DefencePage>(Battle{Battle::Stage, 2, 1}, script.root, heroes.root);
        it.leave();
        it.come_back();
        Page::get<DefencePage>()->realStart();
        EXPECT_TRUE(canTap("btn_go_on")) << "the battle must begin paused";
    }
}

} // namespace
