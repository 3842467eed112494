// The daily attendance.

#include <gmock/gmock.h>

#include "OnlineTest.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/popup/main/AttackLosePopup.h"
#include "game/display/popup/main/AttendancePopup.h"
#include "game/logic/PlayerLogic.h"
#include "platform/Http.h"

namespace {

class Attendance : public OnlineTest {
protected:
    Attendance() { login(); }

    /// Opens the town on a new day.
    static bool comeAfter(const std::string& attendance)
    {
        ask("set", "player.attendance=" + attendance);
        ask("set", "player.can_attendance=1");
        PlayerLogic::reqPlayerInfo();
        until([] { return GameData::player->can_attendance == 1; });
        GameView::loadPage("frame");
        GameView::loadPage("frame"); // some screens open the town twice
        return untilShown("attendance") && until([] { return !Http::active(); });
    }
};

TEST_F(Attendance, DailyRewardComesOnceAndNewsInLaterVisits)
{
    const int unread = GameData::player->unread;
    newRequests();
    ASSERT_TRUE(comeAfter("2026123"));
    const std::string requests = newRequests();
    EXPECT_EQ(requests.find("town/doAttendance"), requests.rfind("town/doAttendance"));
    EXPECT_EQ(GameData::player->attendance.substr(6), "4");
    EXPECT_EQ(GameData::player->unread, unread + 1);
    waitForCover();
    EXPECT_TRUE(canTap("instSlotBundle.CSlot_27")) << "the rewards of all days must be visible";
    tap("btn_close");

    const auto windows = [this] {
        waitForCover();
        GameView::loadPage("frame");
        waitForCover();
        auto screens = shown();
        std::erase_if(screens, [](const auto& key) { return key == "bg" || key == "frame" || key == "chat"; });
        return screens;
    };
    seconds(5);
    EXPECT_THAT(windows(), testing::IsEmpty()) << "only one window per visit";
    for (const char* news : {"event_info", "premium_new"}) {
        seconds(1000);
        Popup::open<AttackLosePopup>(BattleResult{.battle = {Battle::Stage, 2, 1}});
        tap("btn_go_main");
        EXPECT_THAT(windows(), testing::IsEmpty()) << "no news after a defeat";
        seconds(1000);
        EXPECT_THAT(windows(), testing::ElementsAre(news));
        tap("btn_close");
    }
    seconds(1000);
    EXPECT_THAT(windows(), testing::IsEmpty());
}

/// Talks wait until the player has closed the day's reward.
TEST_F(Attendance, TalksWaitUntilTheRewardIsClosed)
{
    set("quest.209.seq_state=5"); // the next step begins with a talk
    ASSERT_TRUE(comeAfter("2026123"));
    waitForCover();
    EXPECT_THAT(shown(), testing::AllOf(testing::Contains("attendance"), testing::Not(testing::Contains("dialog"))));
    backKey();
    EXPECT_THAT(shown(), testing::Contains("volatile_b")) << "a message must say where the reward went";
    EXPECT_TRUE(untilShown("dialog"));
}

TEST_F(Attendance, FullCalendarBeginsAnew)
{
    ASSERT_TRUE(comeAfter("20261228"));
    EXPECT_EQ(GameData::player->attendance.substr(6), "1");
    GameData::player->attendance = "20261231"; // some servers count the days of the month
    Popup::open<AttendancePopup>(AttendancePopup::Days(), 1);
    EXPECT_THAT(shown(), testing::Contains("attendance"));
}

} // namespace
