// A new player's first hour against the local server.

#include <set>

#include "Hands.h"
#include "OnlineTest.h"
#include "game/control/GameVarControl.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/page/Page.h"
#include "game/logic/TutorialLogic.h"
#include "platform/Http.h"
#include "platform/InputField.h"

namespace {

class Lessons : public OnlineTest {
protected:
    void beginIn(const std::string& language)
    {
        GameVarControl::toggleLanguage(language);
        start();
        beginAs("new");
        if (language == "ko") { // the terms come first
            ASSERT_TRUE(untilShown("agree"));
            tap("btn_agree1");
            tap("btn_agree2");
        }
        connect();
        ASSERT_TRUE(untilShown("create_id"));
        dynamic_cast<InputField&>(*Page::getPage("create_id")->findPart("text_input_name")).setText("Rowan");
        tap("btn_create");
        tap("btn_ok");
        ASSERT_TRUE(untilShown("defence"));
    }

    void connect()
    {
        ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
        tap("btn_connect");
    }

    /// The client ends, and begins with the same account.
    void comeBack()
    {
        start();
        connect();
        ASSERT_TRUE(untilShown("frame"));
    }

    void follow() { shown().back() == "connect" ? comeBack() : Hands::followGuide(); }

    /// Follows the arrow to the end of the lessons, and does `between` on each screen that comes for the first time.
    void play(const std::function<void()>& between = {})
    {
        constexpr int most_steps = 60; ///< in one lesson

        int steps = 0;
        std::string way, lesson;
        std::set<std::string> known;
        while (GameData::player->tutorial == 0) {
            EXPECT_TRUE(until([] { return !Http::active() && GameView::getLoadingCount() == 0; }));
            seconds(3); // toasts fade
            if (lesson != TutorialLogic::type) lesson = TutorialLogic::type, steps = 0, way = "";
            const std::string top = shown().back();
            way += " " + top;
            if (top == "simple" && canTap("btn_ok")) way += "[" + text("text_message") + "]";
            ASSERT_LT(++steps, most_steps) << lesson << ":" << way;
            between&& known.insert(top).second ? between() : follow();
        }
    }
};

TEST_F(Lessons, ArrowLeadsToTheirEnd)
{
    beginIn("en");
    play();
}

TEST_F(Lessons, ArrowLeadsKoreanPlayers)
{
    beginIn("ko");
    play();
}

TEST_F(Lessons, ArrowLeadsGermanPlayers)
{
    beginIn("de");
    play();
}

TEST_F(Lessons, GoOnWhereTheClientEnded)
{
    beginIn("en");
    play([this] { comeBack(); });
}

TEST_F(Lessons, GoOnAfterTheBackKey)
{
    beginIn("en");
    play([this] { backKey(); });
}

/// The server has acted, and the player ends the client instead of trying again.
TEST_F(Lessons, GoOnWhenAnswersAreLost)
{
    beginIn("en");
    for (const char* action :
         {"hero/pub/doRareSummon", "hero/pub/doHire", "defence/doDeploy", "defence/doDefence", "defence/doDefenceEnd",
          "item/doCompose", "hero/doAutoEquip", "hero/train/doTrainInstant", "hero/doUpgrade", "equip/doUpgrade",
          "quest/doCheckIntro", "quest/doCheckReady", "quest/doCheckComplete"})
        spoil(std::string("game/") + action, "lost");
    play();
}

} // namespace
