// The defence event's ranking and its reward.

#include <gmock/gmock.h>

#include "Actions.h"
#include "Calendar.h"
#include "Events.h"
#include "Files.h"
#include "OnlineTest.h"
#include "Tables.h"
#include "game/Config.h"
#include "game/data/AttackData.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/bean/EventDefense.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/page/Page.h"
#include "game/logic/EventLogic.h"
#include "game/logic/PlayerLogic.h"

namespace {

class Event : public OnlineTest {
protected:
    Event()
    {
        login();
        changeEvent({"point=5000"});
    }

    /// Changes the player's event data on the server and loads it.
    static void changeEvent(std::initializer_list<const char*> fields)
    {
        for (const char* field : fields) ask("set", std::string("event_player.") + field);
        EventLogic::getEventinfo();
        until([] { return GameView::getLoadingCount() == 0; });
    }
};

TEST_F(Event, RewardAppearsWhenTheEventEnds)
{
    changeEvent({"event_remain=5"});
    GameView::loadPage("event_rank");
    EXPECT_NE(text("insRewardSlot.text_rank"), "-");
    tap("insRewardSlot.btn_reward");
    EXPECT_FALSE(canTap("btn_reward"));

    ask("set", "event_player.event_remain=0");
    ASSERT_TRUE(until([] { return canTap("btn_reward"); }));
    tap("btn_reward");
    ASSERT_TRUE(untilShown("package_item"));
    EXPECT_EQ(AttackData::getEventPlayer(1)->status, 1);
    backKey();
    EXPECT_FALSE(canTap("btn_reward")) << "the reward can be collected only once";
}

TEST_F(Event, EndedEventsAreRemoved)
{
    ASSERT_FALSE(AttackData::event_defense_list.empty());
    spoil("game/event/EventInfo", "answer", 1, "<r/>");
    EventLogic::refreshEvents();
    EXPECT_TRUE(until([] { return AttackData::event_defense_list.empty(); }));
}

TEST_F(Event, RankingCanBeEmptyOrLate)
{
    GameView::loadPage("event_rank");
    tap("btn_tab_1");
    waitForCover();
    EXPECT_EQ(text("instRanking.instSlotBundle.text_page"), "1/10");
    EXPECT_EQ(text("instRanking.instMySlot.text_4"), "5,000");

    spoil("game/event/EventRankList", "answer", 1, "<response><rank_list/></response>");
    tap("btn_tab_1");
    waitForCover();
    EXPECT_EQ(text("instRanking.instSlotBundle.text_page"), "1/1");
    EXPECT_EQ(text("instRanking.text_empty"), "Nobody has won points yet. Be the first!");

    // Requests the ranking, but leaves the page before the answer arrives, and then returns.
    tap("btn_tab_1");
    GameView::unloadPage(*Page::getPage("event_rank"));
    waitForCover();
    EXPECT_THAT(shown(), testing::Not(testing::Contains("event_rank")));
    GameView::loadPage("event_rank");
    EXPECT_TRUE(canTap("insRewardSlot.btn_reward"));
}

TEST_F(Event, PromotionIsRewardedOnce)
{
    const auto potions = [] { return ItemData::getItemCountByKey(Config::AP_POTION_KEY); };
    const int before = potions();
    for (int looks = 0; looks < 2; ++looks) {
        PlayerLogic::reqToast();
        ASSERT_TRUE(untilShown("simple"));
        waitForCover();
        EXPECT_EQ(potions(), before + 10);
        backKey();
    }
}

/// Each reward is ready after a countdown, arrives by mail and can be collected once.
TEST_F(Event, GoldenTimeRewardsComeAfterCountdowns)
{
    const auto begin = [](const char* number, const char* seconds) {
        set(std::string("player.golden_chk=") + number);
        set(std::string("player.golden_remain=") + seconds);
        PlayerLogic::reqPlayerInfo();
        until([&] { return GameData::player->golden_remain.count == std::atoi(seconds); });
    };
    begin("1", "3725");
    GameView::loadPopup("golden");
    EXPECT_EQ(text("text_remain"), "01:02:05");
    EXPECT_FALSE(canTap("btn_reward"));
    PlayerLogic::getGoldenEventReward();
    ASSERT_TRUE(untilShown("simple")) << "the server must refuse this before the countdown ends";
    backKey();

    begin("1", "0");
    const int unread = GameData::player->unread;
    tap("btn_reward");
    EXPECT_TRUE(until([&] { return GameData::player->unread == unread + 1; }));
    EXPECT_EQ(GameData::player->golden_chk, 2);
    EXPECT_GT(GameData::player->golden_remain.count, 0);

    begin("3", "0");
    GameView::loadPopup("golden");
    tap("btn_reward");
    EXPECT_TRUE(until([] { return GameData::player->golden_chk < 0; })) << "this was the day's last reward";
    GameView::loadPopup("golden");
    EXPECT_FALSE(canTap("btn_reward"));

    begin("2", "0");
    const int before_midnight = GameData::player->unread;
    set("player.daily_remain=0");
    PlayerLogic::reqPlayerInfo();
    EXPECT_TRUE(until([] { return GameData::player->golden_chk == 1; }));
    EXPECT_EQ(GameData::player->unread, before_midnight + 1) << "a reward that wasn't collected must arrive by mail";
}

/// The siege of Lantern Isle on the local server.
class Siege : public testing::Test {
protected:
    Siege()
    {
        Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
        ask("event/EventInfo");
    }

    std::string ask(const std::string& path, const Query& query = {}) { return Actions::answer(world_, path, query); }
    Record eventPlayer() { return world_.the("event_player"); }

    /// Returns the rewards in the letters about the siege, and deletes these letters.
    std::vector<std::string> rewards()
    {
        std::vector<std::string> all;
        for (const Record& mail : world_.all("mail")) {
            if (!mail["title"].text().starts_with("The Siege")) continue;
            all.push_back(mail["reward"].text());
            World::remove(mail);
        }
        return all;
    }

    static constexpr int hour = 3600, day = 24 * hour;
    World world_{"returning"};
};

/// While the player is away, the player's rank falls. The player must get the reward for the final rank exactly once.
TEST_F(Siege, FinalRankIsRewardedOnce)
{
    const auto play = [this] {
        eventPlayer()["status"] = 0;
        eventPlayer()["point"] = 65'000;
        eventPlayer()["event_remain"].countDown(2 * day);
        ask("event/EventInfo");
        EXPECT_EQ(eventPlayer()["rank"], 1);
    };
    constexpr int last_rank = 15;
    for (const int away : {hour, 5 * day}) {
        play();
        eventPlayer()["event_remain"].countDown(-away);
        eventPlayer()["next_remain"].countDown(day - away);
        for (int looks = 0; looks < 2; ++looks) ask("event/EventInfo");
        EXPECT_THAT(rewards(), testing::ElementsAre(Events::rewardOf(last_rank)["reward"].text())) << away;
    }

    play();
    eventPlayer()["event_remain"].countDown(-1);
    EXPECT_THAT(ask("event/doGetReward", {{"event_id", "1"}}), testing::HasSubstr("<rewarded>"));
    eventPlayer()["event_remain"].countDown(-hour);
    ask("event/EventInfo");
    EXPECT_THAT(rewards(), testing::IsEmpty());
}

/// Simulates a player who spends all action points on the event's best battle. The player must reach one of the first
/// three ranks, but only on the last day.
TEST_F(Siege, IsDecidedOnItsLastDay)
{
    const Record event = Tables::find("event", "type", 1),
                 best = Tables::find("StageModelList", "section_id", event["section_id"], "type", 1, "idx", 20);
    const int battles_a_day = 24 * 12 / event["use_ap"];
    for (int left = event["days"] - 1; left >= 0; --left) {
        Events::count(world_, best, 3 * battles_a_day);
        eventPlayer()["event_remain"].countDown(left * day);
        ask("event/EventInfo");
        const int rank = eventPlayer()["rank"];
        EXPECT_TRUE(left == 0 ? rank <= 3 : rank > 3 && rank <= 20) << rank << ", " << left << " days before its end";
    }
}

/// The marks of the temple, Fortune and the Book of Heroes disappear when their events end. New heroes are new only
/// once, the other events come back. Only draws during the event bring points.
TEST(EventsOfWholeDays, EndAndComeBack)
{
    constexpr int weeks = 3, day = 24 * 3600;

    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    World world("returning");
    std::string temple, fortune, book;
    const double noon = Calendar::at(12);
    for (int passed = 0; passed < weeks * 7; ++passed) {
        setClock(noon + passed * day);
        const auto isTold = [&](const char* path, const char* event) {
            return Actions::answer(world, path, {}).find(event) != std::string::npos ? "1" : "0";
        };
        temple += isTold("hero/pub/PubEventOnly", "<pub_event>");
        book += isTold("item/GachaInfo", "<event>");
        fortune += isTold("item/GachaInfo", "<player_gacha>");
        Actions::answer(world, "item/doGacha", {{"type", "1"}, {"count", "1"}, {"cash", "1"}});
        EXPECT_EQ(std::to_string(int(world.the("player_gacha")["point"])), fortune.substr(std::size_t(passed)));
    }
    setClock(0);
    for (const auto& [days, comes_back] : {std::pair{temple, true}, {fortune, true}, {book, false}}) {
        EXPECT_TRUE(days.starts_with("1") && days.find("10") != std::string::npos) << days;
        EXPECT_EQ(days.find("01") != std::string::npos, comes_back) << days;
    }
}

/// The countdown to a gift would end after midnight. The gift comes at midnight instead, because the new day begins
/// with the first gift again.
TEST(GoldenTime, EndsWithTheDay)
{
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    World world("returning");
    for (const double moment : {Calendar::at(0, 1) - 60, Calendar::at(0, 1) + 1}) {
        setClock(moment);
        Actions::answer(world, "player/PlayerInfo", {});
    }
    setClock(0);
    EXPECT_TRUE(world.find("mail", "title", "Golden Hour |"));
}

} // namespace
