// A new player's first hour against the local server.

#include "OnlineTest.h"
#include "game/common/InterSwf.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/page/Page.h"
#include "game/logic/TutorialLogic.h"
#include "platform/Clip.h"
#include "platform/Http.h"
#include "platform/InputField.h"

namespace {

class Lessons : public OnlineTest {
protected:
    Lessons() { beginAs("new"); }

    /// A little before the arrow's head, which turns with its frames.
    static Point pointedAt()
    {
        constexpr Point aims[] = {{86, 42},  {48, -26}, {74, -16}, {42, 122},
                                  {42, 122}, {114, 42}, {48, -26}, {48, -130}};
        const Clip& arrow = *TutorialLogic::checker;
        const Point aim = aims[arrow.frame() - 1];
        return {arrow.x + aim.x, arrow.y + aim.y};
    }

    static bool isPointing() { return TutorialLogic::checker->parent() && TutorialLogic::checker->x < Stage::width; }

    /// What somebody does who only reads, fights, and taps what the arrow points at.
    void follow()
    {
        EXPECT_TRUE(until([] { return !Http::active() && GameView::getLoadingCount() == 0; }));
        seconds(3); // toasts fade
        const std::string top = shown().back();
        if (top == "dialog" || top == "levelup_dialog") return tap(Point{640, 600});
        if (top == "defence") return InterSwf::defence_result_updater.update(3, "");
        if (isPointing()) return tap(pointedAt());
        if (canTap("btn_ok")) return tap("btn_ok");
        if (canTap("btn_box_0")) return tap("btn_box_0");
        seconds(0.5);
    }
};

TEST_F(Lessons, TheArrowLeadsToTheirEnd)
{
    constexpr int most_steps = 40; ///< in one lesson

    ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
    tap("btn_connect");
    ASSERT_TRUE(untilShown("create_id"));
    dynamic_cast<InputField&>(*Page::getPage("create_id")->findPart("text_input_name")).setText("Rowan");
    tap("btn_create");
    tap("btn_ok");
    ASSERT_TRUE(untilShown("defence"));

    int steps = 0;
    std::string way;
    for (std::string lesson; GameData::player->tutorial == 0; ++steps) {
        if (lesson != TutorialLogic::type) lesson = TutorialLogic::type, steps = 0, way = "";
        way += " " + shown().back();
        if (isPointing())
            way += " (" + std::to_string(int(pointedAt().x)) + ", " + std::to_string(int(pointedAt().y)) + ")";
        ASSERT_LT(steps, most_steps) << lesson << ":" << way;
        follow();
    }
}

} // namespace
