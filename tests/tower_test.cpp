// Placing heroes as towers in the town, and the people who walk along its road.

#include <gmock/gmock.h>

#include "OnlineTest.h"
#include "game/control/GameVarControl.h"
#include "game/data/AttackData.h"
#include "game/data/Changes.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/PageFrame/CLayerNPC.h"
#include "game/display/TutorialLogic.h"
#include "game/display/page/sub/LevelupDialogPage.h"
#include "game/display/page/top/FramePage.h"
#include "lib/StringUtil.h"
#include "platform/Screen.h"

namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

/// The town of a player with three towers in the second section: Zeus, King Arthur and Hades.
class Towers : public OnlineTest {
protected:
    // The login in the constructor comes before the body of a test, so the tests can read section
    // 2 and the heroes at once.
    Towers() { login(); }

    // Looks the section up on each call instead of keeping a pointer, so a condition given to
    // until() reads what AttackData holds at that moment.
    static std::shared_ptr<Section> section() { return AttackData::getSection(2); }

    // Taps a tower place of the selected section, which isn't necessarily the one that section()
    // returns: the position comes from mSelectSectionId. Places count from 1, so place 4 belongs
    // to h4, but to index 3 in lists such as types and heroes().
    void tapPlace(int place)
    {
        const auto& at = AttackData::getSectionModel(AttackData::mSelectSectionId)->tower_map.at(place);
        // The tap lands 10 above the stored point: a place at y 300 is tapped at y 290.
        tap(Point{double(at.x), double(at.y) - 10});
        seconds(1); // waits until the menus are hidden
    }

    static bool menusAreShown() { return Page::get<FramePage>()->IsShowFrameMenu(); }
};

// Goes through the whole placing: a free place, a hero, a type, and the server's answer. Artemis
// has the id 309 and is the first hero on offer until she is placed.
TEST_F(Towers, HeroCanBePlacedOnAFreePlace)
{
    tapPlace(4);
    const std::string offered = "instSlotBundle.instPaze_0.instSlot_0.text_name";
    // Heroes who already stand as towers aren't counted. With 10 heroes and the three towers, the
    // text would be "7/80".
    EXPECT_EQ(text("text_hero_count"), std::to_string(HeroData::getHeroList().size() - 3) + "/80");
    EXPECT_EQ(text(offered), "Artemis");
    tap(offered);
    Changes::mark(); // simulates an update of the player's data, as when points refill
    // The hero must still be selected after the update, or there would be nobody to place.
    tap("btn_place");
    tap("btn_select_type_A");
    EXPECT_TRUE(until([] { return section()->h4 == 309; }));
    EXPECT_TRUE(menusAreShown());
    // A place that is taken opens the information about its tower instead of the list of heroes.
    tapPlace(4);
    EXPECT_THAT(text("instDxSelectTowerInfo.text_desc3"), HasSubstr("Artemis"));
    // Place 5 is still free, so the list opens again. Its first hero must now be somebody else.
    tapPlace(5);
    EXPECT_NE(text(offered), "Artemis");
}

/// The server copies the towers to a new section. If the player is faster than the section's record, placing another
/// tower must not remove them. A server that never sends the record must not block the places.
TEST_F(Towers, StayWhenTheSectionsRecordIsLate)
{
    // The first three entries of this list are the towers that section 3 must contain at the end.
    const auto old = section()->heroes();
    GameVarControl::save("new_town_welcome", true); // nobody explains the new section
    // The section is selected before the page is loaded. From here on, tapPlace() also takes its
    // positions from section 3.
    AttackData::mSelectSectionId = 3;
    GameView::loadPage("frame");
    // The player gets an answer without any record of the section, which forces the client to go
    // on without it.
    spoil("game/defence/SectionData", "answer", 1, "<r/>");
    tapPlace(4);
    // The list of heroes must open although the record hasn't come.
    EXPECT_TRUE(until([] { return canTap("instDxHeroSelect"); }));
    seconds(1);          // waits until the menus are hidden
    tap(Point{640, 20}); // closes the list of heroes
    seconds(1);

    tapPlace(4);
    tap("instSlotBundle.instPaze_0.instSlot_0");
    tap("btn_place");
    tap("btn_select_type_A");
    // The pointer is tested first, because until() may call this while section 3 has no record
    // yet.
    const auto isPlaced = [] { return AttackData::getSection(3) && AttackData::getSection(3)->h4 == 309; };
    ASSERT_TRUE(until(isPlaced));
    const auto now = AttackData::getSection(3)->heroes();
    // A client that takes the missing record for an empty section would send only the new tower
    // and so lose these three.
    for (std::size_t i = 0; i < 3; ++i) EXPECT_EQ(now[i], old[i]) << i;
}

/// The player taps an empty tower place, but all heroes are already placed as towers. Instead of an empty list, the
/// page must show a text that leads to the temple.
TEST_F(Towers, FreePlaceLeadsToTheTempleWhenNoHeroIsLeft)
{
    // Replaces the player's whole list of heroes, as an answer of the server would. For example,
    // "111,211" becomes one hero_list with two hero elements.
    const auto hasOnly = [](const std::string& ids) {
        std::string heroes;
        for (const std::string& id : StringUtil::split(ids, ","))
            heroes += "<hero><hero_id>" + id + "</hero_id></hero>";
        receive("<hero_list>" + heroes + "</hero_list>", {.replaces = {"hero_list"}});
    };
    // These three are the heroes who already stand as towers, so nobody is left for place 4.
    hasOnly("111,211,411");
    tapPlace(4);
    EXPECT_THAT(text("text_hero_count"), testing::StartsWith("0/"));
    tap("instNobody.btn_pub");
    ASSERT_TRUE(untilShown("pub"));
    // A fourth hero arrives while the temple is open. Closing the temple must lead back to the
    // list for the same place, filled with the new data.
    hasOnly("111,211,411,309");
    tap("btn_close");
    EXPECT_EQ(text("instSlotBundle.instPaze_0.instSlot_0.text_name"), "Artemis")
        << "the new hero must be offered there";
}

/// The player looks at both kinds of a tower, and leaves without choosing one.
TEST_F(Towers, TheBackKeyEndsThePlacing)
{
    tapPlace(4);
    tap("instSlotBundle.instPaze_0.instSlot_0");
    tap("btn_place");
    ASSERT_TRUE(untilShown("select_tower_type"));
    // While the player chooses a type, the menus of the town can't be reached. This makes the
    // check after the back key meaningful.
    EXPECT_FALSE(canTap("btn_shop"));
    backKey();
    EXPECT_TRUE(until([] { return canTap("btn_shop"); })) << "the town's menus must return";
}

// Both ranges fit into an int, whose limit is 2,147,483,647, but their doubles don't. The test has
// no time limit of its own: drawing that takes longer the larger the range is would simply hold it
// up.
TEST_F(Towers, AbsurdRangesAreDrawnQuickly)
{
    const auto screen = Screen::memory(1);
    for (const int range : {2'000'000'000, -2'000'000'000}) {
        // Models are handed out as const. The cast changes the shared model of Zeus, who stands on
        // place 1, so the next tap shows his tower with the new range.
        const_cast<HeroModel&>(*HeroData::getModel(111)).base_range = range;
        tapPlace(1);
        EXPECT_TRUE(canTap("btn_change"));
        screen->draw(Stage::root());
        // Closes the menu of the tower, so that the next round can open it again with the other
        // range.
        tap(Point{640, 20}); // beside the tower
    }
}

// Moves the first tower close to the left, the right and the bottom edge in turn. Its buttons must
// stay within reach at each of these positions.
TEST_F(Towers, ButtonsAtTheScreensEdgeCanBeTapped)
{
    for (const Point at : {Point{30, 300}, Point{1250, 300}, Point{600, 690}}) {
        auto& place = writable(section()->model()).tower_map.at(1);
        // The second pair of numbers is a point 30 higher: for the place at y 690 it is y 660.
        place = {int(at.x), int(at.y), int(at.x), int(at.y) - 30};
        // The page is loaded again after the change, so that it shows the tower at its new
        // position.
        GameView::loadPage("frame");
        tap(Point{640, 160}); // hides the menus
        seconds(1);
        tapPlace(1);
        for (const char* button : {"btn_change", "btn_upgrade", "btn_reserve_remove"})
            EXPECT_TRUE(canTap(button)) << button << " at " << at.x;
        // Leaves the menu of the tower before the next round moves the place.
        tap(Point{640, 160});
        seconds(1);
    }
}

// The step "towera" belongs to place 3 and "towerb" to place 4. The arrow must point at the place
// that the step is about.
TEST_F(Towers, GuidePointsAtThePlaceThatItOpens)
{
    AttackData::mSelectSectionId = 1;
    GameData::player->tutorial = 0;
    GameView::unloadPage(*Page::getPage("chat")); // beginners have no chat yet
    // The first element names the type, a pair of a text and a number, so the second can be a
    // plain list in braces.
    for (const auto& [step, place] : {std::pair{"towera", 3}, {"towerb", 4}}) {
        GameView::loadPage("frame");
        TutorialLogic::setType(step);
        EXPECT_TRUE(isPointedAt("place_" + std::to_string(place)));
    }
}

/// If the player deselects the hero, the guide points at the heroes again.
TEST_F(Towers, GuideFollowsTheSelectedHero)
{
    AttackData::mSelectSectionId = 1;
    // Place 3 must be empty, because the step "towera" leads the player there to place a hero.
    AttackData::getSection(1)->h3 = 0;
    GameData::player->tutorial = 0;
    GameView::loadPage("frame");
    TutorialLogic::setType("towera");
    const auto& free = AttackData::getSectionModel(1)->tower_map.at(3);
    tap(Point{double(free.x), double(free.y)});
    EXPECT_TRUE(isPointedAt("instPaze_0.instSlot_0"));
    tap("instPaze_0.instSlot_0");
    EXPECT_TRUE(isPointedAt("btn_place"));
    tap(Point{1000, 440}); // a tap beside the heroes deselects the hero
    // The arrow has gone from the heroes to the button and back. If it stayed at the button, the
    // player would be sent to place nobody.
    EXPECT_TRUE(isPointedAt("instPaze_0.instSlot_0"));
}

// The first half cancels the removal and leaves with the back key. The second half confirms it,
// and checks both the request and the result.
TEST_F(Towers, RemovingATowerKeepsItsHero)
{
    tapPlace(1);
    EXPECT_THAT(text("instDxSelectTowerInfo.text_desc3"), HasSubstr("Zeus"));
    EXPECT_FALSE(menusAreShown());
    EXPECT_FALSE(canTap("btn_open")) << "the chat must be hidden, too";
    tap("btn_reserve_remove");
    tap("btn_cancel");
    // Cancelling closes only the question: the menu of the tower stays open behind it.
    EXPECT_TRUE(canTap("btn_change"));
    backKey();
    // The last entry of shown() is the topmost page. In the town at rest, this is the chat.
    EXPECT_EQ(shown().back(), "chat") << "the back key must close the menu of the tower, not ask to quit";
    EXPECT_TRUE(menusAreShown());

    tapPlace(1);
    // Reading the requests also forgets them, so the next call returns only what the removal has
    // sent.
    newRequests();
    tap("btn_reserve_remove");
    tap("btn_ok");
    EXPECT_TRUE(until([] { return section()->h1 == 0; }));
    // There is one digit for each of the eight places. Place 1 has become 0, places 2 and 3 keep
    // type 1, and the others were empty before.
    EXPECT_THAT(newRequests(), HasSubstr("sub_type=01100000"));
    EXPECT_TRUE(menusAreShown());
    EXPECT_FALSE(canTap("btn_change"));
    // Only the tower is gone: Zeus, whose id is 111, still belongs to the player.
    EXPECT_TRUE(HeroData::getHero(111));
}

TEST_F(Towers, AllCanBeRemovedAtOnce)
{
    tap(Point{640, 300}); // the ground
    seconds(1);
    // The count is checked before each answer. The second round thus proves that "btn_cancel" has
    // left all three towers in place, and the check after the loop covers "btn_ok".
    for (const char* answer : {"btn_cancel", "btn_ok"}) {
        EXPECT_EQ(section()->GetValidTowerCount(), 3);
        tap("btn_tower_clear");
        tap(answer);
        waitForCover();
    }
    EXPECT_EQ(section()->GetValidTowerCount(), 0);
    expectSameAsServer("the removal");
}

TEST_F(Towers, RefusedChangeIsUndone)
{
    // The client gets a refusal instead of the usual answer, and must take back a removal that it
    // may already show.
    spoil("game/defence/doDeploy", "answer", 1, R"(<r><message type="2">invalid_access</message></r>)");
    tapPlace(1);
    tap("btn_reserve_remove");
    tap("btn_ok");
    ASSERT_TRUE(untilShown("simple"));
    tap("btn_ok");
    // If the place were empty now, this tap would open the list of heroes instead of the
    // information about Zeus.
    tapPlace(1);
    EXPECT_THAT(text("instDxSelectTowerInfo.text_desc3"), HasSubstr("Zeus"));
}

TEST_F(Towers, TypeOfATowerCanBeChanged)
{
    tapPlace(1);
    // The value 0 makes the player a beginner, for whom the second type is locked. The test sets
    // it to 1 later to unlock the type.
    GameData::player->tutorial = 0;
    TutorialLogic::setType("towera");
    tap("btn_change");
    EXPECT_EQ(text("text_B_tower_name"), "Thunder Tower");
    EXPECT_FALSE(canTap("btn_select_type_B")) << "beginners can upgrade only the first line";
    // In place of the locked button there is one that explains the lock in a dialog.
    tap("btn_early");
    EXPECT_EQ(shown().back(), "simple");
    tap("btn_ok");
    tap("btn_close");
    GameData::player->tutorial = 1;
    tapPlace(1);
    tap("btn_change");
    tap("btn_select_type_B");
    // The index 0 stands for place 1, and the value 2 for type B.
    EXPECT_TRUE(until([] { return section()->types[0] == 2; }));
    EXPECT_TRUE(menusAreShown());
    tapPlace(1);
    EXPECT_THAT(text("instDxSelectTowerInfo.text_desc1"), HasSubstr("Thunder Tower 1"));
}

TEST_F(Towers, UpgradeCostsMedals)
{
    const int medals = GameData::player->medal;
    tapPlace(1);
    tap("btn_upgrade");
    tap("instTypeB_1");
    tap("btn_decide");
    EXPECT_TRUE(until([] { return HeroData::getHero(111)->sub_type2 == 2; }));
    EXPECT_EQ(GameData::player->medal, medals - 20);
    // The number in the name is the step from which the upgrade starts: "instTypeB_1" leads from 1
    // to 2. It has just been done, so it can't be bought a second time.
    tap("instTypeB_1");
    EXPECT_FALSE(canTap("btn_decide"));
    EXPECT_EQ(text("text_state"), "This step is already done.");
    backKey();
    EXPECT_THAT(shown(), Not(Contains("advance_tower")));
}

TEST_F(Towers, RefusedUpgradeChangesNothing)
{
    tapPlace(1);
    tap("btn_upgrade");
    tap("instTypeA_3");
    tap("btn_decide"); // refused: the upgrade from 3 to 4 needs a hero of level 30
    ASSERT_TRUE(untilShown("simple"));
    EXPECT_EQ(HeroData::getHero(111)->sub_type1, 3);
    // The refusal is shown above the page of upgrades, which stays open.
    EXPECT_THAT(shown(), Contains("advance_tower"));
}

/// A road, and the townspeople who walk along it.
class People : public ClientTest {
protected:
    // Builds the people for these routes on a new clip. It must run before onTheRoad(), because
    // `ground` is null until then. A second call points both members to a new clip and a new
    // layer, so onTheRoad() then finds only the new people.
    void walk(const std::string& routes)
    {
        SectionModel section;
        section.id = 7;
        section.map_xml = StoredElement("<map><route_list>" + routes + "</route_list></map>");
        ground = &Stage::root().make<Clip>();
        const auto& words = Stage::root().make<Area>(0, 0);
        people = Classes::make<CLayerNPC>();
        people->Create(*ground, words);
        people->Build(section);
    }

    // Gives the people these sentences, whose ids are their positions: the first gets 0, the
    // second 1. The sentences go into the XML as they are, so they must not contain characters
    // such as "<" or "&".
    static void haveWords(const std::vector<std::string>& words)
    {
        std::string lines;
        for (std::size_t id = 0; id < words.size(); ++id)
            lines += "<npc_dialog><id>" + std::to_string(id) + "</id><dialog>" + words[id] + "</dialog></npc_dialog>";
        GameData::initNpcModel(
            Element::parse("<r><npc_dialog_model_list>" + lines + "</npc_dialog_model_list></r>").root);
    }

    // Returns the visible people, in the order of the clip's children, which needn't be the order
    // in which they appeared. The pointers don't own anybody.
    std::vector<const CNPC*> onTheRoad() const
    {
        std::vector<const CNPC*> found;
        for (const auto& child : ground->children())
            if (const auto* npc = dynamic_cast<const CNPC*>(child.get()); npc && npc->visible) found.push_back(npc);
        return found;
    }

    /// Taps a person who walks along a road at this height.
    const CNPC& letSomebodyTalk(int y)
    {
        haveWords({"Hello!"});
        walk("<route><start_x>100</start_x><start_y>" + std::to_string(y) +
             "</start_y><point_list>"
             "<point><direction>1</direction><distance>900</distance></point></point_list></route>");
        // These are 12.5 seconds. The first person appears after 290 frames at the latest, so
        // somebody is on the road by now.
        frames(300);
        const CNPC& npc = *onTheRoad().at(0);
        tap(Point{npc.x, npc.y - 20});
        return npc;
    }

    // The game runs at 24 frames per second here, so 72 frames are three seconds.
    void frames(int count) { seconds(count / 24.0); }

    // Belongs to the stage, and is null until walk() is called.
    Clip* ground = nullptr;
    std::shared_ptr<CLayerNPC> people;
};

TEST_F(People, AppearOneByOneAndDisappearAtTheEndOfTheRoad)
{
    // The road is 40 + 20.5 = 60.5 long, so steps of a whole length can't stop exactly at its end.
    walk("<route><start_x>100</start_x><start_y>50</start_y><point_list>"
         "<point><direction>1</direction><distance>40</distance></point>"
         "<point><direction>3</direction><distance>20.5</distance></point></point_list></route>");
    // Counts the frames until somebody is on the road, or with `false`, until nobody is. The loop
    // goes on as long as the road is in the opposite state.
    const auto framesUntil = [this](bool somebody) {
        int count = 0;
        for (; onTheRoad().empty() == somebody; ++count) frames(1);
        return count;
    };
    const int launch = framesUntil(true);
    // At 24 frames per second, this is a wait of about 8 to 12 seconds.
    EXPECT_THAT(launch, testing::AllOf(testing::Ge(194), testing::Le(290)));
    ASSERT_EQ(onTheRoad().size(), 1u);
    EXPECT_EQ(onTheRoad().front()->GetID(), 0);
    // People disappear at the end of the road, even if their last step goes beyond the end.
    EXPECT_LT(framesUntil(false), 70);
}

TEST_F(People, TalkWhenTheyAreTapped)
{
    walk("<route><start_x>100</start_x><start_y>300</start_y><point_list>"
         "<point><direction>1</direction><distance>900</distance></point></point_list></route>");
    frames(300);
    ASSERT_FALSE(onTheRoad().empty());
    const CNPC& npc = *onTheRoad().front();
    // People stand still while they talk, so an unchanged x shows that the talk goes on.
    const double x = npc.x;
    // The second tap comes when the first talk is nearly over, and must give the full three
    // seconds again instead of the rest.
    for (const char* time : {"first", "second"}) {
        tap(Point{npc.x, npc.y - 20});
        frames(72);
        EXPECT_EQ(npc.x, x) << "three seconds to read the words of the " << time << " tap";
    }
    // Half a second later the talk must be over. Together with the loop, this limits it to between
    // 72 and about 84 frames.
    frames(12);
    EXPECT_NE(npc.x, x);
}

TEST_F(People, FallSilentWhenANeighbourTalks)
{
    haveWords({"Hello!"});
    // The road leads from x 400 to 600. The first person is stopped halfway, at about 400 + 100 =
    // 500, and so can't leave before the second one comes.
    walk("<route><start_x>400</start_x><start_y>300</start_y><point_list>"
         "<point><direction>1</direction><distance>200</distance></point></point_list></route>");
    const auto ask = [this](const CNPC& npc) {
        tap(Point{npc.x, npc.y - 20});
        frames(2);
    };
    while (onTheRoad().empty() || std::abs(onTheRoad().front()->x - 500) > 2) frames(1);
    const CNPC& first = *onTheRoad().front();
    // Keeps the first person talking until the second one has appeared. People stand still while they talk.
    for (; onTheRoad().size() < 2; frames(20)) ask(first);
    const auto both = onTheRoad();
    // The order of the list doesn't tell who came first, so the second person is whoever isn't the
    // first.
    const CNPC& second = both[0] == &first ? *both[1] : *both[0];
    ASSERT_TRUE(first.isTalking());
    ask(second);
    EXPECT_TRUE(second.isTalking());
    EXPECT_FALSE(first.isTalking()) << "one balloon would cover the other";
    // Asks in the other direction too, so that the result can't depend on who appeared first.
    ask(first);
    EXPECT_TRUE(first.isTalking());
    EXPECT_FALSE(second.isTalking());
}

TEST_F(People, SayDifferentThings)
{
    constexpr double apart = 300; // people who are closer interrupt each other

    // There are as many sentences as people, so two neighbours can differ only if the choice takes
    // account of what the other one says.
    haveWords({"Hello!", "Fresh bread!"});
    walk("<route><start_x>100</start_x><start_y>300</start_y><point_list>"
         "<point><direction>1</direction><distance>900</distance></point></point_list></route>");
    while (onTheRoad().size() < 2 || std::abs(onTheRoad()[0]->x - onTheRoad()[1]->x) < apart) frames(1);
    const CNPC &one = *onTheRoad()[0], &other = *onTheRoad()[1];
    const auto wordsOf = [](const CNPC& npc) {
        return dynamic_cast<const TextField&>(*npc.findShown("instWordBalloon.instTxt")).text();
    };
    // With two sentences, a purely random choice would differ in half of the rounds. It would pass
    // all 20 only about once in a million runs.
    for (int time = 0; time < 20; ++time) {
        // Each round also renews both talks. The two therefore stand still, and keep the distance
        // at which they don't interrupt each other.
        for (const CNPC* npc : {&one, &other}) tap(Point{npc->x, npc->y - 20});
        ASSERT_TRUE(one.isTalking() && other.isTalking());
        EXPECT_NE(wordsOf(one), wordsOf(other));
    }
}

TEST_F(People, FallSilentWhereTheTutorialsArrowPoints)
{
    const CNPC& npc = letSomebodyTalk(300);
    ASSERT_TRUE(npc.isTalking());
    // The arrow points at the talking person, where the balloon would be in its way.
    TutorialLogic::checker->pointAt(npc, 0, "Go to the temple");
    TutorialLogic::checker->show(true);
    frames(2);
    EXPECT_FALSE(npc.isTalking());
}

TEST_F(People, FallSilentWhileAthenaSpeaks)
{
    const CNPC& npc = letSomebodyTalk(300);
    ASSERT_TRUE(npc.isTalking());
    LevelupDialogPage::load(0, {"Welcome!"});
    frames(2);
    EXPECT_FALSE(npc.isTalking());
}

/// The bar at the top of the town must not cover what people say.
TEST_F(People, TalkBelowTheBar)
{
    constexpr double bar = 108;

    // This person walks only 12 below the edge of the bar, so a balloon at its usual place above
    // the head would reach into the bar.
    const CNPC& npc = letSomebodyTalk(120);
    ASSERT_TRUE(npc.isTalking());
    const DisplayObject* words = npc.findShown("instWordBalloon");
    ASSERT_TRUE(words);
    // The top of the balloon is converted to the stage's coordinates, because the height of the
    // bar is given in these.
    EXPECT_GE(words->toStage({0, words->bounds().y}).y, bar);
}

TEST_F(People, DontAppearWithoutARoad)
{
    // The first case has no route at all, the second one has a start but no points to walk to.
    for (const char* routes : {"", "<route><start_x>5</start_x><start_y>5</start_y><point_list/></route>"}) {
        walk(routes);
        // This is more than twice the longest wait of 290 frames for the first person.
        frames(700);
        EXPECT_TRUE(onTheRoad().empty()) << routes;
    }
}

} // namespace
