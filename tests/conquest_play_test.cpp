// The conquest: several players in one war on a local server.

#include <gmock/gmock.h>

#include <cstdio>
#include <cstdlib>
#include <regex>
#include <set>

#include "Hands.h"
#include "OnlineTest.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/page/pop/CQPage.h"
#include "game/display/page/sub/ClanWarPage.h"
#include "game/logic/ChatLogic.h"
#include "game/logic/GuildWarLogic.h"
#include "platform/Clock.h"
#include "platform/Screen.h"
#include "platform/Stage.h"
#include "platform/TextField.h"
#include "platform/TimeUtil.h"

namespace {

using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

class ConquestPlay : public OnlineTest {
protected:
    /// The kind of each place in the war, as a letter. `H` is the home of a team: places 2, 7 and 18.
    static constexpr const char* plan = "fvHstvsHv*tfvtvvfsH";

    /// Sets how many seconds ago the war began, and stops the war there.
    static void passTo(double seconds)
    {
        const double begins = stopClock() - seconds;
        ask("common", "war.gathers=@" + std::to_string(begins - 20));
        ask("common", "war.starts=@" + std::to_string(begins));
    }

    void openLobby()
    {
        login();
        set("conquest.phase=open");
        GameView::loadPage("battle_se");
        ASSERT_TRUE(until([] { return canTap("btn_battle_gcq3"); }));
        waitForCover();
        tap("btn_battle_gcq3");
        ASSERT_TRUE(until([] { return canTap("gate.btn_join") || canTap("gate.btn_in"); }));
    }

    void enter()
    {
        // Wait until the button is enabled and no request is in flight, because the answer could disable the button.
        do {
            ASSERT_TRUE(until([] { return canTap("gate.btn_in"); }));
            waitForCover();
        } while (!canTap("gate.btn_in"));
        tap("gate.btn_in");
        ASSERT_TRUE(until([] { return Hands::find("card_0.text_name") && !text("card_0.text_name").empty(); }));
    }

    void join()
    {
        tap("gate.btn_join");
        tap("btn_ok");
        ASSERT_TRUE(until([] { return canTap("gate.btn_cancel"); }));
    }

    static std::string where(int hero) { return text("card_" + std::to_string(hero) + ".text_where"); }

    /// Sends the first hero to a place.
    void send(int place)
    {
        tap("card_0.btn");
        tap("place_" + std::to_string(place));
        seconds(0.1);
    }

    /// Opens a war with the given state. The state comes from a forged answer: the server has no such war.
    static void open(int id, int seat, const std::string& plan, const std::string& news = "", int land = 1)
    {
        std::string players;
        for (int player = 0; player < 9; ++player) players += "<player><name>Rowan</name><heroes>111</heroes></player>";
        spoil("cq/cq/Enter", "answer", 1,
              "<r><war><id>" + std::to_string(id) + "</id><version>5</version><land>" + std::to_string(land) +
                  "</land><seat>" + std::to_string(seat) + "</seat><time>1000</time><plan>" + plan + "</plan>" +
                  players + "<news>" + news + "</news></war></r>");
        Page::open<CQPage>(3);
        ASSERT_TRUE(until([] { return Hands::find("side_0"); }));
    }

    /// Returns the points of all teams, as the result screen lists them.
    static std::string outcome()
    {
        std::string points;
        for (int place = 0; place < 3; ++place)
            points += text("result.side_" + std::to_string(place) + ".text_points") + " ";
        return points;
    }
};

/// Plays the second player of `TwoClientsFightOneWar`. That test starts this one in another process.
TEST_F(ConquestPlay, DISABLED_SecondPlayer)
{
    openLobby();
    join();
    enter();
    tap("place_9");
    ASSERT_TRUE(until([] { return Hands::find("result.btn_back"); }));
    std::printf("outcome: %s\n", outcome().c_str());
}

TEST_F(ConquestPlay, TwoClientsFightOneWar)
{
    openLobby();
    join();
    ask("common", "war.gathers=@" + std::to_string(TimeUtil::currTime() / 1000 + 1000));
    ask("common", "war.starts=@" + std::to_string(TimeUtil::currTime() / 1000 + 1000));
    std::FILE* other = ::popen("KORVANTH_GUEST=yes /proc/$PPID/exe --here --gtest_also_run_disabled_tests "
                               "--gtest_filter=ConquestPlay.DISABLED_SecondPlayer 2>&1",
                               "r");
    ASSERT_TRUE(until([] { return text("players.text_players").find("Ardent2") != std::string::npos; }));
    passTo(1);
    enter();
    ASSERT_TRUE(untilAsked("order=go")) << "the other player must send heroes before the war ends";
    tap("place_9"); // sends all heroes: at first, all are selected
    ASSERT_TRUE(until([] { return where(0).find("Throne") != std::string::npos; }));
    passTo(601);
    ASSERT_TRUE(until([] { return Hands::find("result.btn_back"); }));
    std::string told;
    for (char line[1000]; std::fgets(line, sizeof line, other);) told += line;
    EXPECT_EQ(::pclose(other), 0) << told;
    EXPECT_THAT(told, HasSubstr("outcome: " + outcome())) << "both clients must show the same result";

    tap("result.btn_back");
    ASSERT_TRUE(until([] { return canTap("gate.btn_join"); })) << "the lobby must know that the war is over";
    EXPECT_THAT(shown(), AllOf(Contains("gcq3_join"), Not(Contains("cq_main"))));
    EXPECT_EQ(ChatLogic::cq3_id, 0);
}

TEST_F(ConquestPlay, WithdrawingCostsNoTry)
{
    openLobby();
    stopClock(); // otherwise, the war could begin on a busy machine
    join();
    EXPECT_TRUE(until([] { return text("text_count") == "1/5"; }));
    waitForCover();
    tap("gate.btn_cancel");
    EXPECT_TRUE(until([] { return text("text_count") == "0/5"; }));
    waitForCover();

    // This time, the player withdraws before the client has loaded the number of tries.
    newRequests();
    spoil("game/player/PlayerGcqInfo", "held");
    join();
    ASSERT_TRUE(untilAsked("PlayerGcqInfo"));
    tapUnchecked("gate.btn_cancel"); // `tap()` would wait for the answer
    ASSERT_TRUE(until([] { return canTap("gate.btn_join"); }));
    spoil("game/player/PlayerGcqInfo", "held", 0);
    waitForCover();
    EXPECT_EQ(text("text_count"), "0/5");
}

/// During a war, the lobby stays open behind the battlefield and keeps polling the server. The lobby must not open the
/// next war before the player has seen the result.
TEST_F(ConquestPlay, ResultIsShownBeforeTheNextWar)
{
    login();
    set("conquest.phase=open");
    ClanWarPage::load();
    ASSERT_TRUE(untilShown("clanwar"));
    passTo(1);
    ASSERT_TRUE(until([] { return canTap("btn_join"); }));
    tap("btn_join");
    ASSERT_TRUE(until([] { return Hands::find("card_0.text_name") && !text("card_0.text_name").empty(); }));
    send(9);
    passTo(601);
    spoil("cq/cq/War", "status", 2);
    newRequests();
    GuildWarLogic::doReloadClanDetail();
    ASSERT_TRUE(until([] { return Hands::find("result.btn_back"); }));
    EXPECT_NE(outcome(), "0 0 0 ");
    EXPECT_THAT(text("result.text_prize"), HasSubstr("mail"));
    tap("result.btn_back");
    EXPECT_TRUE(untilShown("clanwar"));
}

/// Each order is carried out once, whatever happens to the request or its answer.
TEST_F(ConquestPlay, OrdersAreSentUntilTheyAreAnswered)
{
    openLobby();
    join();
    passTo(1);
    enter();
    EXPECT_GT(ChatLogic::cq3_id, 0) << "the team's chat must be open";
    tap("place_2");
    for (const char* fault : {"lost", "status", "cut"}) {
        waitForCover(); // earlier requests must end first, so that the fault hits only the next order
        newRequests();
        spoil("cq/cq/War", fault, 99);
        send(9);
        EXPECT_EQ(where(0), "→ Throne") << "the order must show at once";
        std::string asked;
        const auto sent = [&] {
            asked += newRequests();
            const std::regex order("order=go(%20|[+])9(%20|[+])0&"); // + in newer versions of cpp-httplib
            return std::distance(std::sregex_iterator(asked.begin(), asked.end(), order), {});
        };
        EXPECT_TRUE(until([&] { return sent() >= 2; })) << fault << ": the order must be sent again\n" << asked;
        spoil("cq/cq/War", fault, 0);
        seconds(5);
        waitForCover();
        const auto times = sent();
        seconds(10);
        waitForCover();
        EXPECT_EQ(sent(), times) << fault << ": no repetition after the answer";
        send(10);
    }
}

TEST_F(ConquestPlay, PowerWithoutATargetIsNotUsed)
{
    openLobby();
    join();
    passTo(1);
    enter();
    newRequests();
    tap("power_0.btn");
    tap("place_9"); // no enemy is there yet
    seconds(0.1);
    EXPECT_THAT(text("text_told"), HasSubstr("nothing"));
    waitForCover();
    EXPECT_THAT(newRequests(), Not(HasSubstr("lightning")));
    tap("place_9"); // no power is selected now, so a text describes the place
    seconds(0.1);
    EXPECT_THAT(text("text_told"), HasSubstr("Throne: "));
}

TEST_F(ConquestPlay, NoLeaderIsNamedDuringATie)
{
    openLobby();
    join();
    passTo(1);
    enter();
    for (const int place : {9, 10, 9}) send(place); // after three orders, hints are replaced by the state of the war
    seconds(5);
    EXPECT_THAT(text("text_told"), Not(HasSubstr("by 0")));
}

/// Help comes too late to most places, and players who follow such a call lose. Only the throne is worth it.
TEST_F(ConquestPlay, OnlyTheThroneCallsForHelp)
{
    login();
    spoil("cq/cq/War", "answer", 999, "<r><war><time>2000</time><version>6</version></war></r>");
    for (const auto& [place, is_told] : {std::pair{"9", true}, {"3", false}}) {
        open(1, 0, plan, "h0 100 2 -1 0 2 0 0 9999\np" + std::string(place) + " 0 1 50 -1");
        tap("card_0.btn");                            // deselects the hero
        for (const int goal : {9, 10, 9}) send(goal); // after three orders, hints tell the state of the war
        seconds(5);
        EXPECT_EQ(text("text_told").find("attack") != std::string::npos, is_told) << place << text("text_told");
    }
}

/// At first, all heroes are selected. If the player does nothing, the server leads them, and the next tap on a place
/// must not call them back.
TEST_F(ConquestPlay, SelectionEndsWhenTheServerLeads)
{
    openLobby();
    join();
    passTo(1);
    enter();
    EXPECT_THAT(text("text_told"), HasSubstr("Where to?"));
    passTo(30);
    EXPECT_TRUE(until([] { return text("text_told").find("by themselves") != std::string::npos; }));
    newRequests();
    tap("place_9");
    seconds(0.1);
    waitForCover();
    EXPECT_THAT(newRequests(), Not(HasSubstr("order=go")));
}

TEST_F(ConquestPlay, ShowsALostConnectionAndRecovers)
{
    openLobby();
    join();
    passTo(100);
    enter();
    spoil("cq/cq/War", "status", 999);
    EXPECT_TRUE(until([] { return canTap("silent") || Hands::find("silent"); }));
    const std::string before = text("clock.text_clock");
    seconds(60);
    passTo(300);
    spoil("cq/cq/War", "status", 0);
    EXPECT_TRUE(until([] { return !Hands::find("silent"); }));
    EXPECT_TRUE(until([] { return text("clock.text_clock").starts_with("4:5"); })) << before;
    // While the server doesn't know the war, its answers are empty, and the client says that the war is over.
    for (const bool is_known : {false, true}) {
        spoil("cq/cq/War", "answer", is_known ? 0 : 999, "<r/>");
        EXPECT_TRUE(until([=] { return (text("text_told").find("over") == std::string::npos) == is_known; }));
    }

    start(); // restarts the client
    openLobby();
    enter();
    EXPECT_TRUE(until([] { return text("clock.text_clock").starts_with("4:"); }));
    tap("btn_exit");
    EXPECT_TRUE(untilShown("gcq3_join"));
}

TEST_F(ConquestPlay, InvalidNewsIsIgnored)
{
    openLobby();
    join();
    passTo(1);
    enter();
    std::string news;
    for (const char* line : {"b0", "p3", "c3", "h0", "s0", "x9"})
        for (const char* numbers : {" 5 5 5 5 5 5 5", " -9 -9 -9", " 0 0 0 -9", " 0 99 99 99", " 9 9 99 9 99 9 9", ""})
            news += line + std::string(numbers) + "\n";
    spoil("cq/cq/War", "answer", 1,
          "<r><war><time>2000</time><version>999999999</version><news>" + news + "b0 7 99</news></war></r>");
    ASSERT_TRUE(until([] { return text("side_0.text_gain") == "+99"; }));
    Screen::memory(0.25)->draw(Stage::root());
}

TEST_F(ConquestPlay, UnknownKindsOfPlacesAreDrawn)
{
    login();
    for (const char kind : std::string("H*vtfsx")) {
        open(1, 0, std::string(19, kind), "", 9);
        tap("place_18");
        Screen::memory(0.25)->draw(Stage::root());
    }
}

/// Each team needs its own chat room. In a shared room, enemies could read the team's plans.
TEST_F(ConquestPlay, EachTeamHasAChatRoomOfItsOwn)
{
    login();
    std::set<int> rooms;
    for (const int id : {1, 2})
        for (const int seat : {0, 2, 3, 8}) {
            open(id, seat, plan);
            rooms.insert(ChatLogic::cq3_id);
        }
    EXPECT_EQ(rooms.size(), 6u) << "three teams in two wars";
}

/// A home protects only the heroes who started there. Lightning can strike attackers inside. Healing needs somebody who
/// is hurt.
TEST_F(ConquestPlay, PowersAreUsedWhereTheyHaveAnEffect)
{
    const std::string owner = "h15 100 7 -1 0 7 0 0 0\n", attacker = "h30 100 7 -1 0 7 0 ";
    const struct {
        int power;
        std::string heroes, refusal;
    } cases[] = {{0, "h0 100 7 -1 0 7 0 0 0\n", "nothing"}, {0, owner, "nothing"},
                 {0, owner + attacker + "0 0", ""},         {0, owner + attacker + "9999 0", "twice"},
                 {1, "h5 100 7 -1 0 7 0 0 0", "nothing"},   {1, "h5 90 7 -1 0 7 0 0 0", ""}};
    login();
    for (const auto& [power, heroes, refusal] : cases) {
        open(1, 0, plan, heroes);
        newRequests();
        tap("power_" + std::to_string(power) + ".btn");
        tap("place_7");
        seconds(0.1);
        waitForCover();
        EXPECT_EQ(newRequests().find(power == 0 ? "=lightning" : "=healing") != std::string::npos, refusal.empty())
            << heroes;
        EXPECT_THAT(text("text_told"), HasSubstr(refusal)) << heroes;
    }
}

TEST_F(ConquestPlay, PointsLightUpForEachTeamThatGainsSome)
{
    login();
    for (int team = 0; team < 3; ++team) {
        open(1, 0, plan);
        spoil("cq/cq/War", "answer", 1,
              "<r><war><time>2000</time><version>6</version><news>b" + std::to_string(team) + " 9 1</news></war></r>");
        const auto colorOf = [](int side) {
            return static_cast<TextField*>(Hands::find("side_" + std::to_string(side) + ".text_points"))->color();
        };
        ASSERT_TRUE(until([&] { return colorOf(team) != colorOf((team + 1) % 3); })) << team;
    }
}

TEST_F(ConquestPlay, TellsThatThereIsNoWar)
{
    login();
    Page::open<CQPage>(3);
    EXPECT_TRUE(until([] { return text("text_told").find("over") != std::string::npos; }));
    tap("place_9");
    tap("btn_exit");
    EXPECT_TRUE(untilShown("gcq3_join"));
}

TEST_F(ConquestPlay, LostAnswerStopsTheWarForASecondOnly)
{
    openLobby();
    join();
    passTo(10);
    enter();
    waitForCover();
    newRequests();
    spoil("cq/cq/War", "status");
    const auto asks = [] { return newRequests().find("cq/cq/War") != std::string::npos; };
    ASSERT_TRUE(until(asks));
    const double lost_at = Clock::now();
    ASSERT_TRUE(until(asks));
    EXPECT_LT(Clock::now() - lost_at, 1500);
}

/// The chat refuses all players, and the session at the conquest server ends. The client must still renew it.
TEST_F(ConquestPlay, ChatThatRefusesDoesntSilenceTheWar)
{
    behave("strict single");
    openLobby();
    join();
    passTo(100);
    enter();
    spoil("chat", "answer", 9999, session_expired);
    const auto play = [](int duration) {
        for (int second = 0; second < duration; ++second) {
            tap(Point{0, 0});
            pass(1.0 / 60);
        }
    };
    play(30);
    asOther("cq/temp/pre_doAuth?id=" + std::to_string(GameData::player->id));
    play(60);
    EXPECT_FALSE(Hands::find("silent"));
}

} // namespace
