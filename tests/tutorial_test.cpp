// The tutorial's guide: where its arrow points, and what it lets a new player do.

#include "ClientTest.h"
#include "game/Ui.h"
#include "game/data/GameData.h"
#include "game/data/QuestData.h"
#include "game/data/Value.h"
#include "game/data/bean/Equip.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/TutorialLogic.h"
#include "game/display/page/pop/DefencePage.h"
#include "game/display/popup/main/AttackLosePopup.h"
#include "game/display/popup/main/AttackWinPopup.h"
#include "game/display/popup/main/EnhancePopup.h"
#include "game/display/popup/main/SimplePopup.h"

namespace {

// Checks on the client, without a server, where the tutorial's arrow points and which controls a
// beginner may use. The fixture gives each test a new player and the page "frame". A test then
// sets a lesson with TutorialLogic::setType, moves between pages and popups or taps, and looks at
// the arrow or at the last entry of shown(). The lesson and the pages are global, so the order of
// these calls matters.
class Tutorial : public ClientTest {
protected:
    Tutorial()
    {
        GameData::player = std::make_shared<Player>();
        GameView::loadPage("frame");
    }
    ~Tutorial() override { GameData::player.reset(); }

    // Also changes the state: loading covers that were open before the call are gone afterwards.
    bool leadsTo(const std::string& part)
    {
        GameView::removeAllLoading(); // hides the loading cover, because no server answers in these tests
        return isPointedAt(part);
    }

    // Lets a moment pass first, so that the arrow can react to the last change before its
    // visibility is read.
    bool isPointing()
    {
        seconds(0.1);
        return TutorialLogic::checker->visible;
    }
};

TEST_F(Tutorial, ArrowFollowsTheScreens)
{
    EXPECT_FALSE(isPointing());
    TutorialLogic::setType("recruit");
    EXPECT_TRUE(leadsTo("btn_pub"));
    SimplePopup::load("Wait");
    EXPECT_FALSE(isPointing()) << "a popup must hide the arrow";
    GameView::unloadPopupByKey("simple");
    EXPECT_TRUE(leadsTo("btn_pub"));
    GameView::loadPage("pub");
    EXPECT_TRUE(leadsTo("btn_mid"));
    TutorialLogic::setType("towera");
    EXPECT_TRUE(leadsTo("btn_close")) << "the lesson belongs to another page";
    TutorialLogic::setType("unheard of");
    EXPECT_FALSE(isPointing());
}

TEST_F(Tutorial, WordsStayOnTheScreen)
{
    const auto part = std::make_shared<Area>(150, 54);
    Stage::root().add(part);
    TutorialArrow& arrow = *TutorialLogic::checker;
    const DisplayObject& box = *arrow.findPart("instChat.box");
    // The part stands once inside the screen and once in each corner: 1130 + 150 = 1280 and 666 +
    // 54 = 720. With four directions of the arrow, this makes 20 cases.
    for (const Point at : {Point{180, 600}, {0, 0}, {1130, 0}, {0, 666}, {1130, 666}})
        for (const double turned : {0, 90, 180, 270}) {
            part->x = at.x;
            part->y = at.y;
            arrow.pointAt(*part, turned, "Exchange the pieces for the hero");
            // The box's bounds are in its own coordinates, so they are converted to the stage's.
            // For an upright rectangle, two opposite corners inside the screen prove that all of
            // it is inside.
            const Rect place = box.stageSpace().around(box.bounds());
            const Rect screen{0, 0, Stage::width, Stage::height};
            EXPECT_TRUE(screen.contains({place.x, place.y}) && screen.contains({place.right(), place.bottom()}))
                << at.x << "," << at.y << " " << turned;
        }
}

/// The guide's arrow points at the close button. The back key must do the same as this button.
TEST_F(Tutorial, BackKeyLeavesAPageWithoutALesson)
{
    TutorialLogic::setType("recruit");
    GameView::loadPage("pub");
    TutorialLogic::setType("towera");
    EXPECT_TRUE(leadsTo("btn_close"));
    backKey();
    EXPECT_EQ(shown().back(), "frame");
    backKey();
    EXPECT_EQ(shown().back(), "quit");
}

TEST_F(Tutorial, OtherQuestsDontChangeTheLesson)
{
    // Passes on a quest's progress in the form of a server's answer. Just the quest's number and
    // its lesson vary.
    const auto hear = [](int quest, const std::string& lesson) {
        QuestData::progressUpdate(Element::parse("<r><quest><qseq>" + std::to_string(quest) + "</qseq><tutorial>" +
                                                 lesson + "</tutorial><seq_state>3</seq_state>" +
                                                 "<max_count1>2</max_count1></quest></r>")
                                      .root);
    };
    hear(1, "recruit");
    // Quest 900 has no lesson. Neither its first report nor a repeated one may clear the lesson of
    // quest 1; this is left to quest 1 itself.
    for (int count = 0; count < 2; ++count) hear(900, "");
    EXPECT_EQ(TutorialLogic::type, "recruit");
    hear(1, "");
    EXPECT_EQ(TutorialLogic::type, "");
}

TEST_F(Tutorial, ArrowComesBackAfterABattle)
{
    Page::open<DefencePage>(Battle{Battle::First});
    TutorialLogic::setType("recruit");
    EXPECT_FALSE(isPointing());
    GameView::removePageLevel(6);
    EXPECT_TRUE(leadsTo("btn_pub"));
}

/// The server hasn't accepted a battle's result, so the tutorial quest isn't finished. The guide must lead the player
/// back to the town.
TEST_F(Tutorial, GuideLeadsFromAResultToTheTown)
{
    for (const char* end : {"attack_win", "attack_lose"})
        for (const bool is_beginner : {true, false}) {
            GameData::player->tutorial = !is_beginner;
            TutorialLogic::setType("defence");
            BattleResult result;
            result.battle = {Battle::Stage, 1, 1};
            result.is_won = end == std::string("attack_win");
            result.stars = 1;
            if (result.is_won)
                Popup::open<AttackWinPopup>(result);
            else
                Popup::open<AttackLosePopup>(result);
            seconds(5);
            GameView::removeAllLoading();
            EXPECT_TRUE(canTap("btn_go_main")) << end;
            // The way to the town is open to both kinds of players, but the arrow shows it just to
            // beginners, who can't retry the battle.
            EXPECT_EQ(leadsTo("btn_go_main"), is_beginner) << end;
            EXPECT_EQ(canTap("btn_retry"), !is_beginner) << end;
            GameView::unloadPopupByKey(end);
        }
}

TEST_F(Tutorial, ControlsAreLockedUntilTheirStep)
{
    struct Case {
        const char *type, *control;
        int position;
        bool acts;
    };
    // The position matters for "tower": the lesson "towera" opens 3 but not 4, and "towerb" opens
    // 4. The other controls pass -1. Without a lesson, "train_hero" acts even for a beginner.
    for (const Case& row :
         {Case{"towera", "tower", 3, true}, Case{"towera", "tower", 4, false}, Case{"towerb", "tower", 4, true},
          Case{"recruit", "recruit2", -1, true}, Case{"hire", "recruit2", -1, false}, Case{"hire", "option", -1, false},
          Case{"", "train_hero", -1, true}, Case{"defence", "train_hero", -1, false},
          Case{"train", "enchan", -1, false}, Case{"none", "always", -1, true}}) {
        TutorialLogic::setType(row.type);
        EXPECT_EQ(TutorialLogic::chkTutorial(row.control, row.position), row.acts) << row.type << " " << row.control;
    }
    TutorialLogic::setType("hire");
    for (const char* summons : {"btn_mid.btn", "btn_rare.btn"}) {
        GameView::loadPage("pub");
        GameView::removeAllLoading();
        tap(summons);
        EXPECT_EQ(shown().back(), "simple") << summons;
        GameView::unloadPopupByKey("simple");
    }
    // The table above refused "option" in this same lesson. A player who has finished the tutorial
    // is no longer bound by it.
    GameData::player->tutorial = 1;
    EXPECT_TRUE(TutorialLogic::chkTutorial("option"));

    // onTap must check the control's name when the button is wired, so a wrong name is found
    // without a tap.
    const auto wire = [](const char* control) { onTap(Stage::root(), "btn_click1", control, [] {}); };
    EXPECT_NO_THROW(wire("option"));
    EXPECT_THROW(wire("optoin"), std::logic_error) << "a misspelt control would be open to beginners";
    EXPECT_THROW(TutorialLogic::mayTap("optoin"), std::logic_error) << "a tap must find the mistake, too";
}

/// On a slow line, the town appears before the first step.
TEST_F(Tutorial, NobodyHasToFollowAStepThatIsStillLoading)
{
    // Reads the answer before the wait, since a toast would be gone afterwards. The wait keeps it
    // from being taken for the answer to the next tap.
    const auto answerTo = [this](const char* part) {
        tap(part);
        const std::string answer = shown().back();
        seconds(3); // until the toast is gone
        return answer;
    };
    EXPECT_EQ(answerTo("btn_shop"), "volatile_b");
    // With false, the lesson is set but its step hasn't begun, so a tap still brings a toast.
    // Without it, the step is in force and a wrong tap brings the popup "simple".
    TutorialLogic::setType("recruit", false);
    EXPECT_EQ(answerTo("btn_shop"), "volatile_b");
    TutorialLogic::setType("recruit");
    EXPECT_EQ(answerTo("btn_shop"), "simple");
    tap("btn_ok");

    GameView::loadPage("pub");
    GameView::removeAllLoading();
    TutorialLogic::setType("recruit", false);
    EXPECT_EQ(answerTo("btn_mid.btn"), "volatile_b") << "a button of the coming step";

    // The next step begins with a talk, which waits until no toast is shown.
    tap("btn_mid.btn");
    ui().speak({std::make_shared<QuestDialogLog>()});
    seconds(1);
    // This tap comes while the speech waits for the first toast to go. If it brought a new toast,
    // the dialog would be delayed again and the last check would fail.
    tap("btn_mid.btn");
    seconds(1);
    EXPECT_EQ(shown().back(), "dialog") << "impatient taps must not silence the guide";
}

/// The lesson about the forge explains how to protect equipment, so an unprotected try must have no effect.
TEST_F(Tutorial, FirstEnhancementIsProtected)
{
    Value::init(Element::parse("<r><v_list><v><key>TimeEquipUpgradeDelayMax</key><type>int</type><value>9</value></v>"
                               "</v_list></r>")
                    .root);
    TutorialLogic::setType("equipupgrade");
    Popup::open<EnhancePopup>(std::make_shared<Equip>());
    GameView::removeAllLoading();
    EXPECT_TRUE(leadsTo("instCheckBox"));
    tap("btn_enforce_0");
    // The number of loading covers tells whether a tap sent a request: 0 for the unprotected try,
    // 1 with the box ticked. leadsTo removes older covers, so the 1 belongs to the last tap.
    EXPECT_EQ(GameView::getLoadingCount(), 0);
    tap("instCheckBox");
    EXPECT_TRUE(leadsTo("btn_enforce_0"));
    tap("btn_enforce_0");
    EXPECT_EQ(GameView::getLoadingCount(), 1);
}

} // namespace
