// The tutorial's guide: where its arrow points, and what it lets a new player do.

#include "ClientTest.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/display/CDrovutil.h"
#include "game/display/GameView.h"
#include "game/logic/TutorialLogic.h"
#include "lib/L.h"
#include "platform/Clip.h"

namespace {

class Tutorial : public ClientTest {
protected:
    Tutorial()
    {
        CDrovutil::GetInst() = {};
        GameData::player = std::make_shared<Player>();
        GameView::loadPage("frame");
    }
    ~Tutorial() override
    {
        GameData::player.reset();
        L::l = "en";
    }

    /// "x y frame" of the arrow; "none" when it isn't there or lies outside the screen.
    static std::string arrow()
    {
        const Clip& arrow = *TutorialLogic::checker;
        if (!arrow.parent() || arrow.x == 2000) return "none";
        return std::to_string(int(arrow.x)) + " " + std::to_string(int(arrow.y)) + " " + std::to_string(arrow.frame());
    }
};

TEST_F(Tutorial, ArrowFollowsTheScreens)
{
    EXPECT_EQ(arrow(), "none");
    TutorialLogic::setType("recruit");
    EXPECT_EQ(arrow(), "785 482 5");
    GameView::loadPopup("simple", "Wait");
    EXPECT_EQ(arrow(), "none") << "a popup silences the guide";
    GameView::unloadPopupByKey("simple");
    EXPECT_EQ(arrow(), "785 482 5");
    GameView::loadPage("pub");
    EXPECT_EQ(arrow(), "1037 266 5");
    TutorialLogic::setType("unheard of");
    EXPECT_EQ(arrow(), "none");
}

TEST_F(Tutorial, ArrowComesBackAfterABattle)
{
    GameView::loadPage("defence", -1);
    TutorialLogic::setType("recruit");
    EXPECT_EQ(arrow(), "none");
    GameView::removePageLevel(6);
    EXPECT_EQ(arrow(), "785 482 5");
}

TEST_F(Tutorial, ArrowFollowsTheStateOfAScreen)
{
    TutorialLogic::setType("towera");
    CDrovutil& state = CDrovutil::GetInst();
    for (const auto& [step, place] : std::map<int, std::string>{{0, "493 311 5"}, {1, "255 700 8"}, {2, "380 650 8"}}) {
        state.tower_set_state = step;
        TutorialLogic::checkTowerState();
        EXPECT_EQ(arrow(), place);
    }

    TutorialLogic::setType("equippiece");
    GameView::loadPage("inventory");
    state.inventory_tab = 4;
    state.piece_select = 1;
    for (const auto& [language, y] :
         std::map<std::string, std::string>{{"ko", "550"}, {"en", "580"}, {"fr", "600"}, {"es", "620"}}) {
        L::l = language;
        TutorialLogic::checkInventory();
        EXPECT_EQ(arrow(), "208 " + y + " 8") << language;
    }
}

TEST_F(Tutorial, ControlsWaitForTheirStep)
{
    struct Case {
        const char *type, *control;
        int position;
        bool acts;
    };
    for (const Case& row :
         {Case{"towera", "tower", 3, true}, Case{"towera", "tower", 4, false}, Case{"towerb", "tower", 4, true},
          Case{"recruit", "recruit2", -1, true}, Case{"hire", "recruit2", -1, false}, Case{"hire", "option", -1, false},
          Case{"", "train_hero", -1, true}, Case{"defence", "train_hero", -1, false},
          Case{"equipupgrade", "enchan", -1, false}, Case{"none", "something else", -1, true}}) {
        TutorialLogic::setType(row.type);
        EXPECT_EQ(TutorialLogic::chkTutorial(row.control, row.position), row.acts) << row.type << " " << row.control;
    }
    GameData::player->tutorial = 1;
    EXPECT_TRUE(TutorialLogic::chkTutorial("option"));
}

} // namespace
