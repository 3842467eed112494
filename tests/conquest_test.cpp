// The lobbies of the conquests: joining, rankings, and opening the module that contains the war.

#include <gmock/gmock.h>

#include "Hands.h"
#include "OnlineTest.h"
#include "game/Setting.h"
#include "game/common/ConquestEngine.h"
#include "game/common/InterSwf.h"
#include "game/common/net/Comm.h"
#include "game/data/Changes.h"
#include "game/data/Conquest.h"
#include "game/data/GameData.h"
#include "game/data/GuildData.h"
#include "game/data/Refresh.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/page/Page.h"
#include "game/display/page/pop/CQPage.h"
#include "game/display/page/sub/Gcq3JoinPage.h"
#include "game/display/page/sub/GuildWarJoinPage.h"
#include "game/display/page/top/FramePage.h"
#include "game/logic/GuildLogic.h"
#include "game/logic/GuildWarLogic.h"
#include "game/logic/PlayerLogic.h"
#include "lib/Xml.h"
#include "platform/Classes.h"

namespace {

using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

// Tests how the lobbies of the guild and team conquests join, poll, count down and call players to
// a war. The fixture logs in, opens the conquest and fills the client's data. The tests then
// mostly forge or break answers with `spoil()`, act on the screen, and check buttons, pages and
// requests. A fault must be set before the request that it is meant for, and `newRequests()` must
// be called before the action under test, because it hands out the requests since its last call.
// Static settings and `GameData` are shared with the client, so a test that changes a flag has to
// put it back.
class Conquests : public OnlineTest {
protected:
    Conquests()
    {
        login();
        // Opens the conquest on the local server and in the client.
        set("conquest.phase=open");
        // A negative `next_remain` means that no waiting time is left, so the lobby offers its
        // buttons. With 90000, as in `ButtonsFollowTheState`, there are no buttons, and the day of
        // the next conquest is shown instead.
        GameData::guildwar.updateGcqMainModelList(schedule("gcq_main", -1));
        GameData::gcq3Main.updateGcqMainModelList(schedule("gcq3_main", -1));
        // Grade 3 is the lowest that may join the guild conquest: with grade 2, the lobby answers
        // with a text about level 3. Tests lower the grade to provoke that refusal.
        GuildData::updatGuildOnly(answer("<guild><id>1</id><name>Lions</name><grade>3</grade></guild>"));
        GameData::player->guild_id = 1;
    }

    static Element answer(const std::string& content)
    {
        return Element::parse("<response>" + content + "</response>").root;
    }

    // For the kind `gcq_main`, the result is a `gcq_main_list` with one `gcq_main` inside. Its id
    // 7 comes back as `gcq_id=7` in the request to join, and `Saturday` is the text that the
    // reward guide shows.
    static Element schedule(const std::string& kind, int next_remain)
    {
        return answer("<" + kind + "_list><" + kind + "><id>7</id><next_time><next_remain>" +
                      std::to_string(next_remain) + "</next_remain><day_name>Saturday</day_name></next_time></" + kind +
                      "></" + kind + "_list>");
    }

    // Returns text, not an element, because most callers pass it to `spoil()` as the body of an
    // answer. Callers that change the client's data directly must parse it first.
    static std::string pre(const std::string& state)
    {
        return "<response><pre><state>" + state + "</state></pre></response>";
    }

    // Joins the names of all buttons that can be tapped, without a separator. A comparison with
    // one name therefore also proves that the other two are disabled or absent, and an empty
    // result means that the player can do nothing.
    std::string buttons()
    {
        std::string can;
        for (const std::string button : {"btn_join", "btn_cancel", "btn_in"})
            if (canTap("gate." + button)) can += button;
        return can;
    }
};

TEST_F(Conquests, BadgesAreOnlyForPlayersWhoCanTakePart)
{
    // The rows isolate the conditions. From level 9 to 10, the guild badge appears; grade 2 takes
    // it away again. At level 15, the second badge joins it, and without a guild only that second
    // one is left.
    struct {
        int level, guild, grade;
        const char* badges;
    } const rows[] = {{9, 1, 3, ""},
                      {10, 1, 3, "instCQStatus "},
                      {10, 1, 2, ""},
                      {15, 1, 3, "instCQStatus instCQ3Status "},
                      {15, 0, 3, "instCQ3Status "}};
    Setting::IS_OSTREL = true;
    for (const auto& it : rows) {
        GameData::player->level = it.level;
        GameData::player->guild_id = it.guild;
        GuildData::guild->grade = it.grade;
        // Calls the handler directly, so that the badges match the new values before they are
        // looked up in the same pass of the loop.
        Page::get<FramePage>()->onChanged();
        std::string badges;
        for (const std::string badge : {"instCQStatus", "instCQ3Status"})
            if (Hands::find(badge)) badges += badge + " ";
        EXPECT_EQ(badges, it.badges) << it.level << " " << it.guild << " " << it.grade;
    }
    // The flag is static and would otherwise stay set for later tests in this process. The loop
    // uses `EXPECT_EQ`, which doesn't return on a failure, so this line is still reached.
    Setting::IS_OSTREL = false;
}

TEST_F(Conquests, ButtonsFollowTheState)
{
    GameView::loadPage("guildwar");
    waitForCover();
    // The state `CQ` alone doesn't open the gate. With 30 left in `open_remain`, no button can be
    // tapped and the text announces the beginning; only with 0 does `btn_in` become available.
    struct {
        const char *state, *opens, *button, *text;
    } const cases[] = {{"Idle", "0", "btn_join", "can join"},
                       {"Queue", "0", "btn_cancel", "have joined"},
                       {"CQ", "30", "", "begins in"},
                       {"CQ", "0", "btn_in", "is on"}};
    for (const auto& [state, opens, button, told] : cases) {
        GameData::guildwar.updateCQInfo(
            answer(std::string("<cq><open_remain>") + opens +
                   "</open_remain><faction_list><faction><name>Tigers</name></faction></faction_list></cq>"));
        GameData::updateGuildWarMain(Element::parse(pre(state)).root);
        // The two updates above change only the data. The mark makes the lobby take them over
        // before its buttons and texts are read.
        Changes::mark();
        EXPECT_EQ(buttons(), button) << state << opens;
        EXPECT_THAT(text("gate.text_state"), HasSubstr(told));
        // `state` is a `const char*`, so one side must be a `std::string`. Otherwise, the
        // addresses would be compared and not the letters.
        if (state == std::string("CQ")) EXPECT_EQ(text("gate.instSlots.instSLot1.text_name"), "Tigers");
    }
    GameData::updateGuildWarMain(Element::parse(pre("Idle")).root);
    // Five of five tries are used, so the limit is reached although the guild's grade is still
    // sufficient. Lowering the grade afterwards changes the reason in the text, which shows that
    // the grade is reported before the limit.
    GuildData::guild->cq_join = GuildData::guild->cq_join_max = 5;
    Changes::mark();
    EXPECT_THAT(text("gate.text_state"), HasSubstr("can't join")) << "the daily limit is reached";
    GuildData::guild->grade = 2;
    Changes::mark();
    EXPECT_THAT(text("gate.text_state"), HasSubstr("level 3"));
    GameData::guildwar.updateGcqMainModelList(schedule("gcq_main", 90000));
    Changes::mark();
    EXPECT_EQ(buttons(), "");
    EXPECT_EQ(text("gate.instRewardGuide.text_day"), "Saturday");
}

TEST_F(Conquests, GuildCanJoinAndLeaveTheQueue)
{
    spoil("cq/pre/Detail", "answer", 1, pre("Idle"));
    GuildWarJoinPage::load();
    ASSERT_TRUE(untilShown("guildwar"));
    waitForCover();
    newRequests();
    spoil("cq/pre/doJoin", "answer", 1, pre("Queue"));
    tap("gate.btn_join");
    waitForCover();
    // `type=1` stands for the guild conquest. The team conquest uses 3, as the pattern in
    // `PlayersAreCalledToTheWarOutsideTheLobby` shows.
    EXPECT_THAT(newRequests(), AllOf(HasSubstr("cq/pre/doJoin"), HasSubstr("gcq_id=7"), HasSubstr("type=1")));
    // Only one poll fails. Eleven seconds are enough for the lobby to poll at least once, so the
    // second wait shows whether the failure has ended the polling.
    spoil("cq/pre/Detail", "status");
    seconds(11);
    waitForCover();
    EXPECT_THAT(newRequests(), HasSubstr("cq/pre/Detail"));
    spoil("cq/pre/Detail", "answer", 1, pre("Queue"));
    seconds(11);
    waitForCover();
    EXPECT_THAT(newRequests(), HasSubstr("cq/pre/Detail")) << "the lobby must keep polling after a lost answer";
    spoil("cq/pre/doLeave", "answer", 1, pre("Idle"));
    tap("gate.btn_cancel");
    waitForCover();
    EXPECT_EQ(buttons(), "btn_join");

    GuildData::guild->grade = 2;
    tap("gate.btn_join");
    EXPECT_THAT(text("text_message"), HasSubstr("level 3"));
    tap("btn_ok");
    // The grade is still 2 here, so both conditions are violated. The message about the missing
    // guild shows that this one is checked first.
    GameData::player->guild_id = 0;
    tap("gate.btn_join");
    EXPECT_THAT(text("text_message"), HasSubstr("Join a guild"));
}

/// The gate opens at the end of the countdown, not earlier. Neither a lost answer nor the end of the session must keep
/// the gate closed.
TEST_F(Conquests, GateOpensAfterFailures)
{
    for (const char* failure : {"status", "answer"}) {
        SCOPED_TRACE(failure);
        const auto fail = [failure](const std::string& path) { spoil(path, failure, 1, session_expired); };
        // The state stays `CQ` during the whole pass, so that the gate depends only on the answers
        // to `cq/cq/Info`.
        spoil("cq/pre/Detail", "answer", 99, pre("CQ"));
        fail("cq/cq/Info");
        GuildWarJoinPage::load();
        ASSERT_TRUE(untilShown("guildwar"));
        spoil("cq/cq/Info", "answer", 1, "<response><cq><open_remain>5</open_remain></cq></response>");
        EXPECT_TRUE(until([this] { return buttons().empty(); }));
        // The countdown of 5 was given by a single answer. The next request for it fails too, and
        // `btn_in` must appear all the same.
        fail("cq/cq/Info");
        EXPECT_TRUE(until([this] { return buttons() == "btn_in"; }));
        tap("btn_close");
    }
}

TEST_F(Conquests, ARewardIsOfferedOnce)
{
    GameData::guildwar.updateGcqMainModelList(schedule("gcq_main", -10));
    spoil("game/cq/CQAddInfo", "answer", 1, "<r><player_rank><cq_reward>0</cq_reward></player_rank></r>");
    GameView::loadPage("guildwar");
    waitForCover();
    // Reads the lobby's text, also while the popup covers it. The last check thus proves that
    // taking the reward in the popup updates the page below.
    const auto isOffered = [] { return text("gate.instRewardGuide.text_rewards").find("reward") != std::string::npos; };
    EXPECT_TRUE(isOffered());
    EXPECT_EQ(text("gate.instRewardGuide.text_day"), "") << "the day belongs to the next conquest";
    GameView::loadPopup("gcq_reward");
    // `cq_reward` changes from 0 to 1, which marks the reward as taken. The popup stays open, but
    // its button must be disabled.
    spoil("game/cq/getCqReward", "answer", 1, "<r><player_rank><cq_reward>1</cq_reward></player_rank></r>");
    tap("btn_reward");
    waitForCover();
    EXPECT_EQ(shown().back(), "gcq_reward");
    EXPECT_FALSE(canTap("btn_reward"));
    EXPECT_FALSE(isOffered());
}

TEST_F(Conquests, RankIsEmptyUntilTheRankingIsLoaded)
{
    // Both rankings are refused, so the client knows nothing about them. It must not claim that
    // they are empty: the marks for an empty ranking may appear only after a real, empty
    // `rank_list`, as at the end of this test.
    for (const char* ranking : {"game/cq/CQAddInfo", "game/cq/RankGcqList"})
        spoil(ranking, "answer", 1, "<response><message type=\"2\">invalid_access</message></response>");
    GameView::loadPage("guildwar");
    waitForCover();
    tap("btn_ok");
    EXPECT_FALSE(Hands::find("instMiniRank.instBlank"));
    tap("btn_rank_reward");
    EXPECT_EQ(text("text_rank"), "-");
    tap("btn_close");
    tap("btn_rank");
    waitForCover();
    tap("btn_ok");
    EXPECT_FALSE(Hands::find("text_empty"));
    spoil("game/cq/RankGuildList", "answer", 1, "<response><rank_list/></response>");
    tap("btn_tab_1");
    waitForCover();
    EXPECT_TRUE(Hands::find("text_empty"));
}

/// At midnight, a new month can begin, with a new ranking.
TEST_F(Conquests, LobbyReloadsTheRankingAtMidnight)
{
    GameView::loadPage("guildwar");
    waitForCover();
    EXPECT_FALSE(Hands::find("instMiniRank.instBlank"));
    spoil("game/cq/CQAddInfo", "answer", 9, "<r><rank_list/></r>"); // the client may ask again after an action
    refresh(Refresh::Day);
    EXPECT_TRUE(until([] { return Hands::find("instMiniRank.instBlank") != nullptr; }));
}

TEST_F(Conquests, ARankingStaysUntilTheNextOneArrives)
{
    spoil(
        "game/cq/RankGcqList", "answer", 1,
        "<response><rank_list><battle_player><rank>1</rank><name>Lions</name></battle_player></rank_list></response>");
    GameView::loadPage("gcq_rank");
    waitForCover();
    spoil("game/cq/RankGuildList", "answer", 1, "<response><message type='2'>invalid_access</message></response>");
    tap("btn_tab_1");
    ASSERT_TRUE(untilShown("simple"));
    tap("btn_ok");
    EXPECT_EQ(text("instPaze_0.instSlot_0.text_1"), "Lions") << "the ranking must stay after a refusal";
}

/// Another member has already put the guild into the queue, so the server refuses. The lobby must show the new state.
TEST_F(Conquests, LobbyIsReloadedAfterARefusal)
{
    spoil("cq/pre/Detail", "answer", 1, pre("Idle"));
    GuildWarJoinPage::load();
    ASSERT_TRUE(untilShown("guildwar"));
    waitForCover();
    spoil("cq/pre/doJoin", "answer", 1, "<response><message type='2'>guild_not_idle</message></response>");
    // Only this answer contains `Queue`; the refusal says nothing about the state. If `btn_cancel`
    // appears, the lobby must have asked for its state again.
    spoil("cq/pre/Detail", "answer", 1, pre("Queue"));
    tap("gate.btn_join");
    tap("btn_ok");
    waitForCover();
    EXPECT_EQ(buttons(), "btn_cancel");
}

TEST_F(Conquests, LobbyOpensAfterTheSessionHasEnded)
{
    // Both logins are hit: the one at the conquest server and the one at the game server. The
    // lobby must open after renewing them, without any tap by the player.
    for (const char* path : {"cq/temp/pre_doAuth", "game/player/PlayerInfo"}) spoil(path, "answer", 1, session_expired);
    GuildWarJoinPage::load();
    EXPECT_TRUE(untilShown("guildwar"));
}

TEST_F(Conquests, LobbyGoesOnAfterTheSessionHasEnded)
{
    GuildWarJoinPage::load();
    ASSERT_TRUE(untilShown("guildwar"));
    waitForCover();
    for (const char* path : {"cq/pre/Detail", "game/player/PlayerInfo"}) spoil(path, "answer", 1, session_expired);
    newRequests();
    EXPECT_TRUE(untilAsked("auth/UserLogin"));
    EXPECT_TRUE(untilAsked("cq/pre/Detail"));
}

/// The conquest server has a login of its own. Meanwhile, the loading cover must keep the player from joining twice.
TEST_F(Conquests, CoverStaysUntilTheSessionIsRenewed)
{
    spoil("cq/pre/Detail", "answer", 1, pre("Idle"));
    GuildWarJoinPage::load();
    ASSERT_TRUE(untilShown("guildwar"));
    waitForCover();
    spoil("cq/pre/doJoin", "answer", 1, session_expired);
    // The answer to the login is held back until the count is set to 0. This freezes the client
    // between the expired request to join and its repetition, which is the moment when a second
    // tap would do harm.
    spoil("cq/temp/pre_doAuth", "held");
    tap("gate.btn_join");
    ASSERT_TRUE(untilAsked("cq/temp/pre_doAuth"));
    EXPECT_FALSE(canTap("gate.btn_join"));
    spoil("cq/temp/pre_doAuth", "held", 0);
    waitForCover();
}

/// Players wait for a war without touching the screen. The lobby then renews the session only once, because they may be
/// on another device.
TEST_F(Conquests, PlayersWhoWaitDontMissTheirWarIfTheSessionEnds)
{
    std::string requests;
    // `newRequests()` returns each request only once, so the requests are collected. Otherwise, a
    // login seen in one check would be forgotten when the second path is looked for in a later
    // one.
    const auto hasAsked = [&](const char* path) {
        requests += newRequests();
        return requests.find(path) != std::string::npos;
    };
    // Lets four minutes pass without a touch, drops the requests made meanwhile, and only then
    // expires the session. What is collected afterwards is therefore a reaction to the expiry.
    const auto endSession = [&] {
        spoil("cq/pre/Detail", "answer", 99, pre("Queue"));
        pass(4);
        newRequests();
        for (const char* path : {"cq/pre/Detail", "game/player/PlayerInfo"}) spoil(path, "answer", 1, session_expired);
    };
    spoil("cq/pre/Detail", "answer", 99, pre("Idle"));
    GuildWarJoinPage::load();
    ASSERT_TRUE(untilShown("guildwar"));
    // The player comes back after a while, so the tap itself already renews the session.
    for (const char* path : {"cq/pre/doJoin", "game/player/PlayerInfo"}) spoil(path, "answer", 1, session_expired);
    tap("gate.btn_join");
    endSession();
    EXPECT_TRUE(until([&] { return hasAsked("auth/UserLogin") && hasAsked("cq/temp/pre_doAuth"); }));

    endSession();
    // The first login is still in the collected text and would make the check below fail. No touch
    // has happened since that renewal, so within the next half minute no second login may follow.
    requests.clear();
    pass(0.5);
    EXPECT_FALSE(hasAsked("auth/UserLogin")) << requests;
}

/// A player who is called to a war comes to the lobby without the page that loads the number of joined wars.
TEST_F(Conquests, LobbyCountsTheJoinedWars)
{
    // Without this object, the lobby has no number to show. It must load the number itself before
    // `0/5` can appear.
    GameData::player_gcq = nullptr;
    GameData::gcq3Main.setData(Element::parse(pre("none")).root);
    GameView::loadPage("gcq3_join");
    ASSERT_TRUE(until([] { return text("text_count") == "0/5"; }));
    GameData::player_gcq->cq3_join = 5;
    Changes::mark();
    tap("gate.btn_join");
    EXPECT_EQ(shown().back(), "simple") << "a player who can't join must not be asked";
    tap("btn_ok");

    // The value 5 existed only in the client. Loading the number again brings back the server's 0,
    // so that joining is possible.
    PlayerLogic::reqPlayerGcqInfo();
    // The server carries out the request, and only its answer is lost. The client must find out by
    // reloading: the count goes from `0/5` to `1/5`, and the button changes to `btn_cancel`.
    spoil("cq/pre3/doJoin", "lost");
    for (const char* button : {"gate.btn_join", "btn_ok", "btn_ok"}) tap(button); // confirms, then reads the message
    waitForCover();
    EXPECT_EQ(text("text_count") + " " + buttons(), "1/5 btn_cancel");
}

/// Players who have joined a war and left the lobby are called when the war begins. Neither a popup, an ended session
/// nor a lost answer must keep them from it.
TEST_F(Conquests, PlayersAreCalledToTheWarOutsideTheLobby)
{
    // Turns the matcher into a function that returns a bool, as `until()` needs. The pattern asks
    // for `type=3`, so a request for the guild conquest doesn't count.
    const auto asked = testing::Matches(testing::ContainsRegex("cq/cq/Info.*type=3"));
    for (const std::string id : {"5", "6", "6"}) { // the server may use the id of a deleted war again
        SCOPED_TRACE(id);
        const std::string is_open = "<r><cq id='" + id + "'><open_remain>0</open_remain></cq></r>";
        spoil("cq/pre3/Detail", "answer", 1, pre("in_queue"));
        Gcq3JoinPage::load();
        ASSERT_TRUE(untilShown("gcq3_join"));
        GameView::loadPage("guildwar"); // the player also looks at the other lobby
        waitForCover();
        tap("btn_close");
        GameView::loadPopup("option");
        // None of these four answers opens the war, and after each one the client must ask again.
        // The last announces a beginning that is still 3 away.
        for (const auto& [kind, body] : {std::pair<const char*, std::string>{"answer", "<r/>"}, // no opponents yet
                                         {"answer", session_expired},
                                         {"status", ""},
                                         {"answer", "<r><cq id='" + id + "'><open_remain>3</open_remain></cq></r>"}}) {
            spoil("cq/cq/Info", kind, 1, body);
            newRequests();
            ASSERT_TRUE(until([&] { return asked(newRequests()); })) << body;
            waitForCover();
        }
        spoil("cq/cq/Info", "answer", 99, is_open);
        ASSERT_TRUE(untilShown("volatile_b")) << "a toast must announce the war";
        seconds(5);
        EXPECT_EQ(shown().back(), "option") << "the question must wait";
        tap("btn_close");
        ASSERT_TRUE(untilShown("decide"));
        EXPECT_THAT(text("text_message"), HasSubstr("Team conquest"));
        spoil("cq/pre3/Detail", "answer", 99, pre("in_cq"));
        tap("btn_ok");
        ASSERT_TRUE(untilShown("cq_main"));
        waitForCover();
        newRequests();
        InterSwf::call_exit_cq.update();
        Page::get<Gcq3JoinPage>()->close(); // before the lobby is reloaded
        // The server still reports the same war as open. The client must ask about it again, but
        // not call the player a second time.
        EXPECT_TRUE(until([&] { return asked(newRequests()); }));
        waitForCover();
        EXPECT_THAT(shown(), Not(Contains(testing::AnyOf("decide", "volatile_b")))) << "one call must be enough";
    }
}

/// The conquest server refuses even a renewed session, for example because of another device.
TEST_F(Conquests, RefusedSessionKeepsNobodyFromTheWar)
{
    spoil("cq/pre3/Detail", "answer", 99, pre("in_cq"));
    // The first refusal makes the client renew its session, and the second hits the renewed one.
    // From the third request on, the war is reported as open; a missing `open_remain` counts as no
    // time left.
    spoil("cq/cq/Info", "answer", 2, session_expired);
    Gcq3JoinPage::load();
    ASSERT_TRUE(untilShown("gcq3_join"));
    tap("btn_close");
    spoil("cq/cq/Info", "answer", 99, "<r><cq id='5'/></r>");
    EXPECT_TRUE(untilShown("decide"));
}

/// A popup over the lobby can lead away from it, for example the call to another war. Then the player hasn't seen that
/// this war has begun.
TEST_F(Conquests, CallWaitsUntilThePlayerSeesTheLobby)
{
    GameView::loadPage("gcq3_join");
    GameView::loadPopup("option");
    spoil("cq/pre3/Detail", "answer", 99, pre("in_cq"));
    spoil("cq/cq/Info", "answer", 99, "<r><cq id='5'/></r>");
    // The lobby has learned of the war while the popup covers it. Closing the lobby before this
    // point would test only the ordinary call from outside.
    ASSERT_TRUE(until([] { return GameData::gcq3Main.isOpen(); }));
    Page::get<Gcq3JoinPage>()->close();
    tap("btn_close");
    EXPECT_TRUE(untilShown("decide"));
}

/// After the login, the client may learn of a running war before the loading cover is gone. The player must then see
/// the question only, not a toast before it.
TEST_F(Conquests, CallWaitsForTheEndOfTheLoadingCover)
{
    spoil("cq/pre3/Detail", "answer", 99, pre("in_cq"));
    spoil("cq/cq/Info", "answer", 99, "<r><cq id='5'/></r>");
    GameView::addLoading();
    GuildWarLogic::resume();
    ASSERT_TRUE(until([] { return GameData::gcq3Main.isOpen(); }));
    EXPECT_THAT(shown(), Not(Contains("volatile_b")));
    // The popup must open while the cover is still there. Without it, the player would be free
    // when the cover goes, and the question would come at once, without a toast.
    GameView::loadPopup("option");
    GameView::removeLoading();
    EXPECT_TRUE(untilShown("volatile_b")) << "the player is busy, so a toast must announce the war";
    tap("btn_close");
    EXPECT_TRUE(untilShown("decide"));
}

/// The player may answer the question whether to enter the war long after it was asked.
TEST_F(Conquests, PlayersReadThatTheirWarIsOver)
{
    spoil("cq/pre3/Detail", "answer", 1, pre("in_cq"));
    spoil("cq/cq/Info", "answer", 99, "<r><cq id='5'/></r>");
    GuildWarLogic::resume();
    ASSERT_TRUE(untilShown("decide"));
    // The list of wars still reports the war as open. Only the state, which is asked again after
    // the tap, says that the player no longer takes part.
    spoil("cq/pre3/Detail", "answer", 1, pre("none"));
    tap("btn_ok");
    ASSERT_TRUE(untilShown("simple"));
    EXPECT_THAT(text("text_message"), HasSubstr("is over"));
}

/// The menu opens the raid's ranking. The war's rankings have a button of their own.
TEST_F(Conquests, MenuOpensTheRankingOfTheRaid)
{
    for (const char* lobby : {"guildwar", "gcq3_join"}) {
        GameView::loadPage(lobby);
        waitForCover();
        newRequests();
        tap("instMenu.btn_battle_ranking");
        waitForCover();
        EXPECT_THAT(newRequests(), HasSubstr("raid/RankList")) << lobby;
        backKey();
    }
}

TEST_F(Conquests, GuildIsReloadedAfterLeavingTheLobby)
{
    GuildLogic::join(1, "", [] { GameView::loadPage("guild_lobby"); });
    waitForCover();
    tap("btn_ok");
    Setting::IS_OSTREL = true;
    tap("btn_ready_guild_battle");
    EXPECT_TRUE(untilShown("guildwar"));
    waitForCover();
    newRequests();
    tap("btn_close");
    waitForCover();
    Setting::IS_OSTREL = false;
    EXPECT_THAT(newRequests(), HasSubstr("guild/GuildMain"));
}

TEST_F(Conquests, GuildIsToldWhyThereIsNone)
{
    GuildLogic::join(1, "", [] { GameView::loadPage("guild_lobby"); });
    waitForCover();
    tap("btn_ok");
    seconds(2); // a toast says that a quest is done
    GameData::guildwar.gcq_main_list.clear();
    // The list of conquests is empty in both passes, so the reason depends on the flag alone. The
    // pass with `false` comes last and leaves the flag as other tests expect it.
    for (const auto& [is_ostrel, reason] :
         {std::pair{true, "No conquest is planned."}, {false, "There are no guild conquests in this edition."}}) {
        Setting::IS_OSTREL = is_ostrel;
        tap("btn_ready_guild_battle");
        EXPECT_EQ(text("text_message"), reason);
        tap("btn_ok");
    }
}

TEST_F(Conquests, OnlyTheShownLobbyPollsTheServer)
{
    // The answer about the other lobby arrives after the player has left it.
    spoil("cq/pre/Detail", "answer", 1, pre("CQ"));
    GuildWarLogic::doReloadDetail(GameData::guildwar);
    GameView::loadPage("gcq3_join");
    waitForCover();
    newRequests();
    seconds(11);
    waitForCover();
    EXPECT_THAT(newRequests(), AllOf(HasSubstr("cq/pre3/Detail"), Not(HasSubstr("cq/pre/Detail"))));

    // The login at the conquest server fails, so the guild lobby can't open. The player stays in
    // the team lobby, which must go on polling.
    spoil("cq/temp/pre_doAuth", "status");
    GuildWarJoinPage::load();
    tap("btn_ok");
    seconds(11);
    waitForCover();
    EXPECT_THAT(newRequests(), HasSubstr("cq/pre3/Detail")) << "the player is still in this lobby";
    tap("btn_close");
    // One poll was seen within 11 seconds before, so 21 seconds of silence can't be just the pause
    // between two polls.
    seconds(21);
    waitForCover();
    EXPECT_THAT(newRequests(), Not(HasSubstr("Detail")));
}

TEST_F(Conquests, UnreachableServerLeadsToAMessage)
{
    spoil("cq/temp/pre_doAuth", "status", 9);
    GuildWarJoinPage::load();
    waitForCover();
    EXPECT_THAT(text("text_message"), HasSubstr("connection"));
}

/// At the start, the client asks whether the player has joined a war. Without a conquest server, it must not go on
/// asking every few seconds.
TEST_F(Conquests, MissingServerIsLeftAlone)
{
    for (const char* address : {"", "http://127.0.0.1:1/"}) {
        CQComm::initCQ(address);
        GuildWarLogic::resume();
        // `pass()` counts in minutes. The first 90 seconds leave room for the attempts at the
        // start, `logged()` then discards their log, and the following 54 seconds must be free of
        // requests to the conquest server.
        pass(1.5);
        logged();
        pass(0.9);
        EXPECT_FALSE(hasLogged("request: cq")) << address;
    }
}

// Takes the place of the war module and records how the page calls it. `init()` overwrites the
// text and `loadInfo()` appends to it, so `init 4 1` proves the order of the calls as well as
// their arguments. The text is static because the page creates the object itself.
struct Engine : ConquestEngine {
    using ConquestEngine::ConquestEngine;
    void init() override { told = "init"; }
    void loadInfo(int guild_id, int kind) override
    {
        told += " " + std::to_string(guild_id) + " " + std::to_string(kind);
    }
    static inline std::string told;
};

TEST_F(Conquests, ModuleReturnsToItsLobby)
{
    const Announce<Engine> announced("game.cq.CQ");
    // The page's kind 0 reaches the module as 1, while 3 stays 3. The guild's id 4 is passed along
    // in both cases.
    for (const auto& [kind, lobby, told] : {std::tuple{0, "guildwar", "init 4 1"}, {3, "gcq3_join", "init 4 3"}}) {
        GameData::player->guild_id = 4;
        Page::open<CQPage>(kind);
        EXPECT_EQ(Engine::told, told);
        EXPECT_FALSE(canTap("btn_close")) << "the notice must stay below the war";
        newRequests();
        InterSwf::call_exit_cq.update();
        waitForCover();
        EXPECT_THAT(newRequests(), AllOf(HasSubstr("/Detail"), HasSubstr("player/PlayerInfo")))
            << "the lobby must reload its state, and the player's mail may contain the prize";
        EXPECT_THAT(shown(), AllOf(Contains(lobby), Not(Contains("cq_main"))));
    }
}

TEST_F(Conquests, MissingModuleLeadsBackToTheLobby)
{
    // A plain `Clip` can be created under the module's name but is no `ConquestEngine`. The page
    // must then keep its notice with a working `btn_close`, which `ModuleReturnsToItsLobby`
    // expects to be covered during a war.
    const Announce<Clip> no_war("game.cq.CQ");
    Page::open<CQPage>(3);
    tap("btn_close");
    waitForCover();
    EXPECT_THAT(shown(), AllOf(Contains("gcq3_join"), Not(Contains("cq_main"))));
}

} // namespace
