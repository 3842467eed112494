// Tests of the attendance calendar, which gives a reward for each day on which the player comes.

#include <gmock/gmock.h>

#include "Hands.h"
#include "OnlineTest.h"
#include "game/data/GameData.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/popup/main/AttendancePopup.h"
#include "game/logic/ItemLogic.h"
#include "game/logic/PlayerLogic.h"
#include "platform/Http.h"

namespace {

class Attendance : public OnlineTest {
protected:
    Attendance() { login(); }

    /// Opens the town on a new day. `attendance` is a month and the number of days on which the player came: "2026123"
    /// means three days in December 2026.
    static bool comeAfter(const std::string& attendance)
    {
        ask("set", "player.attendance=" + attendance);
        ask("set", "player.can_attendance=1");
        PlayerLogic::reqPlayerInfo();
        until([] { return GameData::player->can_attendance == 1 || GameView::getLoadingCount() > 0; });
        GameView::loadPage("frame");
        GameView::loadPage("frame"); // loads the town twice, as some screens do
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
    const auto stamp = Popup::getPopup("attendance")->part<Clip>("instSlotBundle").children().back();
    EXPECT_TRUE(Hands::find("instSlotBundle.CSlot_3")->hits(stamp->toStage({}))) << "the stamp of the fourth day";
    tap("btn_close");

    EXPECT_THAT(shown(), testing::ElementsAre("bg", "frame", "chat", "premium_new", "event_info", "volatile_b"));
    for (int i = 0; i < 2; ++i) tap("btn_close");
    GameView::loadPage("frame");
    waitForCover();
    EXPECT_THAT(shown(), testing::Not(testing::Contains("event_info"))) << "the news are shown once a day";
}

TEST_F(Attendance, TalksWaitUntilTheRewardIsClosed)
{
    set("quest.209.seq_state=5"); // the quest's next step begins with a talk
    ASSERT_TRUE(comeAfter("2026123"));
    waitForCover();
    EXPECT_THAT(shown(), testing::AllOf(testing::Contains("attendance"), testing::Not(testing::Contains("dialog"))));
    tap("btn_close");
    seconds(1);
    EXPECT_THAT(shown(), testing::AllOf(testing::Contains("event_info"), testing::Not(testing::Contains("dialog"))));
    for (int i = 0; i < 2; ++i) tap("btn_close");
    EXPECT_TRUE(untilShown("dialog"));
}

TEST_F(Attendance, TheBackKeyLeadsStraightToTheTown)
{
    ASSERT_TRUE(comeAfter("2026123"));
    waitForCover();
    backKey();
    EXPECT_THAT(shown(), testing::ElementsAre("bg", "frame", "chat"));
}

/// Players who are in the game at midnight must get the new day's reward, too, even if they leave all pages by the back
/// key. A game that nobody touches collects nothing: the player may be on another device.
TEST_F(Attendance, OpensAtATapWhenTheDayBeginsDuringTheGame)
{
    for (const bool is_in_town : {true, false}) {
        if (!is_in_town) tap("btn_mission");
        waitForCover();
        set("player.daily_remain=0");
        PlayerLogic::reqPlayerInfo();
        ASSERT_TRUE(until([] { return GameData::player->can_attendance == 1; }));
        seconds(120);
        EXPECT_THAT(shown(), testing::Not(testing::Contains("attendance"))) << is_in_town;
        if (!is_in_town) backKey();
        tap("instCollisionLv");
        EXPECT_TRUE(untilShown("attendance")) << is_in_town;
        waitForCover();
        backKey();
    }
}

TEST_F(Attendance, FullCalendarBeginsAnew)
{
    ASSERT_TRUE(comeAfter("20261228"));
    EXPECT_EQ(GameData::player->attendance.substr(6), "1");
    // Some servers store the day of the month, not the number of days on which the player came. The calendar has only
    // 28 days, but must open even on day 31.
    GameData::player->attendance = "20261231";
    Popup::open<AttendancePopup>(AttendancePopup::Days(), 1, false);
    EXPECT_THAT(shown(), testing::Contains("attendance"));
}

/// At midnight, the server renews the taxes, the free summons, the event of the gacha page and the gold of premium
/// packs. Players who are in the game at that time must see this, or they would believe that they still have to wait or
/// pay.
TEST_F(Attendance, NewDayRenewsTheDailyLimits)
{
    const std::function<void()> client_learns_of_it[] = {
        [] { receive("<player><daily_remain>1</daily_remain></player>"); }, // because its countdown ends
        PlayerLogic::reqPlayerInfo};                                        // from an answer that arrives earlier
    for (const auto& learn : client_learns_of_it) {
        for (const char* used : {"player_tax.rare_use=2", "player_hero.recruit_count=1", "player_gacha.point=30",
                                 "premium.key=premium1", "premium.left=5", "premium.possible=0"})
            set(used);
        GameData::player_gcq = nullptr;
        PlayerLogic::reqTimerReset();
        ItemLogic::reqGachaPageOnly();
        ASSERT_TRUE(until([] {
            return GameData::player_tax && GameData::player_tax->rare_use == 2 && GameData::player_gacha &&
                   GameData::player_gacha->point == 30;
        }));
        receive("<player><daily_remain>9</daily_remain></player>");
        set("player.daily_remain=0");
        learn();
        EXPECT_TRUE(until([] {
            return GameData::player_tax->rare_use == 0 && GameData::player_hero.recruit_count == 0 &&
                   GameData::player_gacha && GameData::player_gacha->point == 0 &&
                   GameData::player->premium_reward > 0 && GameData::player_gcq;
        }));
    }
}

} // namespace
