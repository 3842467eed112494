// Tests of the quests, with the local server.

#include <gmock/gmock.h>

#include <iomanip>
#include <map>
#include <sstream>

#include "Actions.h"
#include "Calendar.h"
#include "Files.h"
#include "OnlineTest.h"
#include "Quests.h"
#include "Tables.h"
#include "game/Ui.h"
#include "game/data/AttackData.h"
#include "game/data/Changes.h"
#include "game/data/GameData.h"
#include "game/data/GuildData.h"
#include "game/data/QuestData.h"
#include "game/data/bean/Player.h"
#include "game/display/Effect/PlayerLevelUpEffect.h"
#include "game/display/GameView.h"
#include "game/display/page/Page.h"
#include "game/logic/AttackLogic.h"
#include "game/logic/CashLogic.h"
#include "game/logic/GameServer.h"
#include "game/logic/GuildLogic.h"
#include "game/logic/HeroLogic.h"
#include "game/logic/PlayerLogic.h"
#include "game/logic/QuestLogic.h"
#include "lib/StringUtil.h"
#include "platform/Clock.h"
#include "platform/Http.h"

namespace {

class Quests : public OnlineTest {
protected:
    static const Quest& quest(int qseq)
    {
        return **std::ranges::find(QuestData::quest_list, qseq, [](const auto& it) { return it->qseq; });
    }
};

TEST_F(Quests, RewardCanFulfilTheNextGoal)
{
    login();
    newRequests();
    spoil("game/quest/doCheckComplete", "answer", 1, R"(<r>
        <player><id>1</id><name>Rowan</name><level>50</level></player>
        <quest><qseq>900</qseq><group_id>90</group_id><seq>2</seq><seq_state>3</seq_state>
          <cond1>PlayerLevelReach</cond1><cond_type1>Reach</cond_type1><max_count1>50</max_count1></quest></r>)");
    QuestLogic::checkComplete(90, 1);
    EXPECT_TRUE(untilAsked("quest/doCheckReach?"));
    EXPECT_EQ(GameData::player->level, 50);
}

/// Each change of the player's data may complete a quest's goal. The client must report the goal only once, because a
/// server refuses a second report.
TEST_F(Quests, AGoalIsReportedOnce)
{
    login();
    const std::string quest = R"(<r><quest><qseq>900</qseq><group_id>90</group_id><seq>2</seq><seq_state>3</seq_state>
        <cond1>PlayerLevelReach</cond1><cond_type1>Reach</cond_type1><max_count1>2</max_count1><count1>)";
    spoil("game/quest/doCheckReach", "answer", 1, quest + "2</count1></quest></r>");
    spoil("game/quest/doCheckReady", "answer", 1, "<r/>");
    newRequests();
    QuestData::progressUpdate(Element::parse(quest + "0</count1></quest></r>").root);
    for (int i = 0; i < 3; ++i) QuestData::questReachCheckFull();
    waitForCover();
    const std::string requests = newRequests();
    EXPECT_NE(requests.find("doCheckReach"), std::string::npos);
    EXPECT_EQ(requests.find("doCheckReach"), requests.rfind("doCheckReach"));
    EXPECT_THAT(shown(), testing::Not(testing::Contains("simple")));
}

/// Returns a quest whose goal, level 2, the player has reached. `count` says what the server has counted.
std::string questWithGoal(const std::string& id = "901", const std::string& count = "0")
{
    return "<quest><qseq>" + id + "</qseq><group_id>" + id + "</group_id><seq>2</seq><seq_state>3</seq_state>" +
           "<cond1>PlayerLevelReach</cond1><cond_type1>Reach</cond_type1><max_count1>2</max_count1><count1>" + count +
           "</count1></quest>";
}

/// A server may accept the report of a goal, but leave the quest as it was. The client must repeat the report, but
/// rarely: a report covers the screen, and a reload of the quests begins the guide's talk again.
TEST_F(Quests, AnUncountedGoalIsRarelyReported)
{
    login();
    const std::string quest = "<r>" + questWithGoal() + "</r>";
    for (const char* path : {"game/quest/doCheckReach", "game/quest/QuestList"}) spoil(path, "answer", 50, quest);
    newRequests();
    QuestData::progressUpdate(Element::parse(quest).root);
    pass(5);
    const auto reports = StringUtil::split(newRequests(), "doCheckReach").size() - 1;
    EXPECT_THAT(reports, testing::AllOf(testing::Gt(3), testing::Lt(15)));
}

/// The client repeats refused reports, but shows each refusal only once, even if the player reads it late.
TEST_F(Quests, UnreadRefusalsDontPileUp)
{
    login();
    spoil("game/quest/QuestList", "answer", 999,
          "<r>" + questWithGoal("901") + questWithGoal("902") + questWithGoal("903") + "</r>");
    spoil("game/quest/doCheckReach", "answer", 999, "<r><message type='2'>invalid_access</message></r>");
    QuestLogic::loadQuestList();
    ASSERT_TRUE(untilShown("simple"));
    waitForCover();
    tap("btn_ok");
    pass(10);
    int unread = 0;
    for (; shown().back() == "simple"; ++unread) tap("btn_ok");
    EXPECT_EQ(unread, 2);
}

/// An accepted goal may complete its step, which the client reports at once. The player must read if the server refuses
/// that.
TEST_F(Quests, RefusalAfterAnAcceptedGoalIsShown)
{
    login();
    spoil("game/quest/doCheckReach", "answer", 1, "<r>" + questWithGoal("901", "2") + "</r>");
    spoil("game/quest/doCheckReady", "answer", 1, "<r><message type='2'>invalid_access</message></r>");
    QuestData::progressUpdate(Element::parse("<r>" + questWithGoal() + "</r>").root);
    waitForCover();
    EXPECT_EQ(shown().back(), "simple");
}

/// The server leaves two steps as they were, and the client reports the first one only once a minute by now. The client
/// must soon repeat the second report, even if the first one is answered last, and must not forget the first one.
TEST_F(Quests, AnUncountedStepDelaysNoOtherReport)
{
    login();
    const auto step = [](const std::string& id, const std::string& state = "3") {
        return "<quest><qseq>" + id + "</qseq><group_id>" + id + "</group_id><seq>1</seq><seq_state>" + state +
               "</seq_state></quest>";
    };
    const auto answerWith = [](const std::string& path, const std::string& steps) {
        spoil("game/quest/" + path, "answer", 99, "<r>" + steps + "</r>");
    };
    answerWith("QuestList", step("901"));
    answerWith("doCheckReady", step("901"));
    QuestLogic::loadQuestList();
    pass(1.5);
    answerWith("QuestList", step("902") + step("901"));
    newRequests();
    ASSERT_TRUE(untilAsked("quest_id=902"));
    answerWith("doCheckReady", step("902", "4"));
    pass(0.06);
    EXPECT_NE(newRequests().find("quest_id=902"), std::string::npos);
    EXPECT_TRUE(untilAsked("quest_id=901"));
}

/// The player may have collected the reward on another device.
TEST_F(Quests, RefusedRewardReloadsTheQuests)
{
    login();
    spoil("game/quest/doCheckComplete", "answer", 1, "<r><message type='2'>invalid_access</message></r>");
    QuestLogic::checkComplete(90, 1);
    ASSERT_TRUE(untilShown("simple"));
    newRequests();
    tap("btn_ok");
    EXPECT_TRUE(untilAsked("QuestList"));
}

/// After the player has collected a step's reward, a talk appears. The next step begins when the talk has ended.
TEST_F(Quests, NextStepBeginsAfterItsTalk)
{
    login();
    GameView::loadPage("quest");
    tap("btn_acquire");
    ASSERT_TRUE(untilShown("simple"));
    EXPECT_TRUE(canTap("instSlotBundle.instSlot_1")) << "an item and an amount were won";
    tap("btn_ok");
    ASSERT_TRUE(untilShown("dialog"));
    newRequests();
    for (int lines = 0; !shown().empty() && shown().back() == "dialog"; ++lines) {
        ASSERT_LT(lines, 9);
        EXPECT_EQ(newRequests().find("doCheckIntro"), std::string::npos)
            << "the step must not begin before the last line";
        backKey();
    }
    EXPECT_TRUE(untilAsked("quest_id=2&quest_seq=10"));
    EXPECT_TRUE(until([] {
        return std::any_of(QuestData::quest_list.begin(), QuestData::quest_list.end(), [](const auto& quest) {
            return quest->group_id == 2 && quest->seq == 10 && quest->seq_state == Quest::STATE_PROGRESS;
        });
    }));
}

/// The server's answer when the player has heard the talk of quest 90.
constexpr const char* introduced =
    "<r><quest><qseq>900</qseq><group_id>90</group_id><seq>2</seq><seq_state>2</seq_state></quest></r>";

/// Messages about a new level or an earlier purchase wait for the end of the guide's talk.
TEST_F(Quests, OtherMessagesWaitForTheGuide)
{
    login();
    const auto speak = [] {
        spoil("game/quest/QuestList", "answer", 1, R"(<r><quest><qseq>900</qseq><group_id>90</group_id><seq>2</seq>
              <seq_state>1</seq_state><script><l t="n">First.</l><l t="n">Second.</l></script></quest></r>)");
        QuestLogic::loadQuestList();
        until([] { return !Http::active(); });
    };
    const auto hear = [this] {
        std::string heard;
        while (shown().back().ends_with("dialog")) {
            heard += text(shown().back() == "dialog" ? "instDialog.text_single" : "text_single");
            backKey();
            seconds(0.1);
        }
        return heard;
    };
    spoil("game/quest/doCheckIntro", "answer", 2, introduced);
    speak();
    ASSERT_TRUE(untilShown("dialog"));
    newRequests();
    PlayerLevelUpEffect::load({.level = 8});
    Effect::get<PlayerLevelUpEffect>()->close();
    ui().speak(CashLogic::treasurer, {"Thank you."});
    EXPECT_THAT(hear(), testing::AllOf(testing::StartsWith("First.Second."), testing::EndsWith("Thank you.")));
    EXPECT_TRUE(untilAsked("quest_id=90"));

    ui().tell("Look!");
    speak();
    ui().speak(CashLogic::treasurer, {"Thank you."});
    EXPECT_EQ(hear(), "Thank you.") << "the guide waits until the popup is closed, the treasurer doesn't";
    ui().toast("Done.");
    tap("btn_ok");
    seconds(0.5);
    EXPECT_THAT(shown(), testing::Not(testing::Contains("dialog"))) << "the guide would cover the toast";
    ASSERT_TRUE(untilShown("dialog"));
    EXPECT_EQ(hear(), "First.Second.");
}

/// If the server refuses to begin a quest or to send the list of quests, the client must send the request again.
TEST_F(Quests, RefusedRequestsAreSentAgain)
{
    const std::string refused = "<r><message type='2'>invalid_access</message></r>",
                      quest = "<quest><qseq>900</qseq>"
                              "<group_id>90</group_id><seq>2</seq><seq_state>1</seq_state></quest>";
    login();
    for (const char* path : {"doCheckIntro", "QuestList"}) {
        SCOPED_TRACE(path);
        spoil(std::string("game/quest/") + path, "answer", 2, refused);
        if (path == std::string("doCheckIntro")) spoil("game/quest/QuestList", "answer", 3, "<r>" + quest + "</r>");
        newRequests();
        QuestLogic::loadQuestList();
        std::string requests;
        EXPECT_TRUE(until([&] {
            if (shown().back() == "simple") tap("btn_ok");
            requests += newRequests();
            std::size_t times = 0;
            for (std::size_t at = 0; (at = requests.find(path, at)) != std::string::npos; ++at) ++times;
            return times == 3;
        }));
        EXPECT_FALSE(QuestData::quest_list.empty()) << "a refusal must not clear the list";
    }
}

/// The server may refuse to begin a quest after its talk, or may leave it as it was.
TEST_F(Quests, TalkIsHeardOnce)
{
    login();
    const std::string quest = "<r><quest><qseq>900</qseq><group_id>90</group_id><seq>2</seq><seq_state>1</seq_state>"
                              "<script><l t='n'>Listen.</l></script></quest></r>";
    spoil("game/quest/QuestList", "answer", 99, quest);
    spoil("game/quest/doCheckIntro", "answer", 1, "<r><message type='2'>invalid_access</message></r>");
    QuestLogic::loadQuestList();
    ASSERT_TRUE(untilShown("dialog"));
    backKey();
    ASSERT_TRUE(untilShown("simple"));
    spoil("game/quest/doCheckIntro", "answer", 99, quest);
    newRequests();
    tap("btn_ok");
    EXPECT_TRUE(untilAsked("doCheckIntro")) << "it must be repeated after a refusal";
    spoil("game/quest/doCheckIntro", "answer", 99, introduced);
    EXPECT_TRUE(untilAsked("doCheckIntro")) << "it must be repeated if the quest is still new";
    waitForCover();
    EXPECT_THAT(shown(), testing::Not(testing::Contains("dialog")));

    QuestLogic::loadQuestList();
    EXPECT_TRUE(untilShown("dialog")) << "a quest that begins anew, for example on the next day, has its talk again";
}

/// At midnight, a daily quest begins anew. The server may refuse the success that the client has just reported.
TEST_F(Quests, NewDayBeginsWithItsTalk)
{
    login();
    const std::string quest = "<r><quest><qseq>900</qseq><group_id>90</group_id><seq>1</seq>";
    spoil("game/quest/doCheckReady", "answer", 1, "<r><message type='2'>invalid_access</message></r>");
    spoil("game/quest/QuestList", "answer", 1,
          quest + "<seq_state>1</seq_state><script><l t='n'>Good morning.</l></script></quest></r>");
    QuestData::progressUpdate(Element::parse(quest + "<seq_state>3</seq_state></quest></r>").root);
    ASSERT_TRUE(untilShown("simple"));
    tap("btn_ok");
    EXPECT_TRUE(untilShown("dialog"));
}

/// A server that doesn't know the quests' actions yet refuses all of them. The player must be able to play.
TEST_F(Quests, RefusedStepsAreRarelyRepeated)
{
    login();
    const auto quest = [](const std::string& id) {
        return "<quest><qseq>" + id + "</qseq><group_id>" + id +
               "</group_id><seq>1</seq><seq_state>1</seq_state></quest>";
    };
    spoil("game/quest/QuestList", "answer", 9999, "<r>" + quest("90") + quest("91") + quest("92") + "</r>");
    spoil("game/quest/doCheckIntro", "answer", 9999, "<r><message type='2'>Not open yet.</message></r>");
    newRequests();
    QuestLogic::loadQuestList();
    int messages = 0;
    const double end = Clock::now() + 5 * 60'000;
    until([&] {
        if (shown().back() == "simple") {
            ++messages;
            backKey();
        }
        return Clock::now() > end;
    });
    EXPECT_EQ(messages, 3);
    EXPECT_LT(std::ranges::count(newRequests(), '\n'), 150) << "most of them ask for the chat";
}

/// Some servers send the quests only when the client asks for them, not with the login that renews a session.
TEST_F(Quests, StayUntilTheServerHasNone)
{
    login();
    spoil("game/auth/UserLogin", "answer", 1, "<r><player><id>1</id></player></r>");
    spoil("game/quest/QuestList", "status");
    GameServer::renewGame();
    waitForCover();
    EXPECT_FALSE(QuestData::quest_list.empty());
    spoil("game/quest/QuestList", "answer", 1, "<r/>");
    EXPECT_TRUE(until([] { return QuestData::quest_list.empty(); }))
        << "the last quest may have ended on another device";
}

TEST_F(Quests, ClosedAndUnknownScreensLeadToTheTown)
{
    login();
    for (const auto& [link, screen] : {std::pair("RANK", "simple"), {"nowhere", "frame"}}) {
        GameView::loadPage("quest");
        until([] { return !Http::active(); }); // waits for the quest list, which would undo the changes below
        GameData::player->level = 9;           // the arena opens at level 10
        for (const auto& quest : QuestData::quest_list) quest->direct_link = link;
        Changes::mark();
        tap("btn_go");
        EXPECT_TRUE(untilShown(screen)) << link;
        EXPECT_THAT(shown(), testing::Not(testing::Contains("quest"))) << link;
        GameView::unloadPopupByKey("simple");
    }
}

/// Each quest of the local server leads to the screen on which the player can do it.
TEST_F(Quests, EachLeadsToWhereItCanBeDone)
{
    const std::map<std::string, const char*> screens = {{"DefenceCompleteCount", "attack"},
                                                        {"ClearDefence10StageReach", "attack"},
                                                        {"ClearDefence20StageReach", "attack"},
                                                        {"PlayerLevelReach", "attack"},
                                                        {"DeployTowerCount", "frame"},
                                                        {"GuildReach", "guild"},
                                                        {"HeroTrainCount", "train"},
                                                        {"HeroLevelReach", "train"},
                                                        {"TowerUpgradeCount", "train"},
                                                        {"TowerLevelReach", "train"},
                                                        {"HeroPubCount", "pub"},
                                                        {"HeroHireCount", "pub"},
                                                        {"HeroRrbirthCount", "hero"},
                                                        {"GachaCount", "gacha"},
                                                        {"NormalTaxCount", "tax"},
                                                        {"CompleteDailyQuestCount", "quest"},
                                                        {"TryEnhanceEquipCount", "equip"},
                                                        {"EnhanceEquipLevelReach", "equip"},
                                                        {"TryRankingPvp", "battle_arena"},
                                                        {"WinRankingPvpReach", "battle_arena"},
                                                        {"TryDungeon", "battle_dungeon"},
                                                        {"ClearDungeonReach", "battle_dungeon"},
                                                        {"RaidBattleCount", "battle_bossraid"}};
    const std::map<std::string, const char*> tabs = {{"Normal", "0"}, {"Daily", "1"}, {"Event", "2"}, {"Event2", "3"}};

    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    const std::initializer_list<const char*> fresh = {"player.name=Ardent", "player.tutorial=1",
                                                      "player.can_attendance=0"},
                                             advanced = {"player.level=60", "player.last_section=9"};
    for (const auto& [account, changes] : {std::pair{"new", fresh}, {"returning", advanced}}) {
        start();
        beginAs(account);
        for (const char* change : changes) set(change);
        login();
        int level = 0; // the level that the step needs
        for (const Record& row : Tables::rows("quests")) {
            const bool follows = row["seq"] > 1 && row.is("group_type", "Normal");
            level = std::max(follows ? level : 0, int(row["from_level"]));
            if (::Quests::isLesson(row) || level > GameData::player->level) continue;
            const std::string goal = row["cond1"].text();
            SCOPED_TRACE(row["name"].text() + " " + account);
            GameView::loadPage("frame");
            GameView::loadPage("quest");
            until([] { return !Http::active(); });
            // The quest hasn't begun yet, so that the client doesn't report goals that are already reached.
            World world("returning");
            const Record quest = world.add("quest");
            quest["qseq"] = row["group_id"] * 100 + row["seq"];
            quest["seq_state"] = int(Quest::STATE_PREACCEPT);
            Reply list("en");
            ::Quests::write(quest, list.root());
            QuestData::reload(Element::parse(list.text()).root);
            Changes::mark();
            tap(std::string("tabs.btn_tab_") + tabs.at(row["group_type"].text()));
            tap("btn_go");
            ASSERT_TRUE(screens.contains(goal)) << goal;
            ASSERT_TRUE(untilShown(screens.at(goal)));
            EXPECT_EQ(testing::Value(shown(), testing::Contains("quest")), goal == "CompleteDailyQuestCount");
            if (goal.starts_with("ClearDefence"))
                EXPECT_THAT(text("text_desc"), testing::HasSubstr(AttackData::getSectionModel(row["value1"])->name));
            // Somebody may explain the new screen.
            if (const auto guide = Page::findPage("levelup_dialog")) GameView::unloadPage(*guide);
            for (const int page_level : {2, 4}) GameView::removePageLevel(page_level);
        }
    }
}

TEST_F(Quests, RebirthQuestLeadsToTheRebirth)
{
    login();
    GameView::loadPage("quest");
    until([] { return !Http::active(); });
    std::erase_if(QuestData::quest_list, [](const auto& quest) { return quest->cond1 != "HeroRrbirthCount"; });
    Changes::mark();
    tap("btn_go");
    EXPECT_TRUE(untilShown("rebirth_alert"));
    HeroLogic::rebirth(201, {401});
    waitForCover();
    EXPECT_EQ(QuestData::quest_list.front()->seq_state, Quest::STATE_READY);
}

/// The list was dragged to its end. Then most quests disappear, and the others fit into the window.
TEST_F(Quests, ShorterListStaysVisible)
{
    login();
    GameView::loadPage("quest");
    until([] { return !Http::active(); });
    drag("list", {0, -1200});
    QuestData::quest_list.resize(2);
    Changes::mark();
    EXPECT_TRUE(canTap("btn_acquire"));
}

TEST_F(Quests, PageRemembersItsTab)
{
    login();
    GameView::loadPage("quest");
    tap("tabs.btn_tab_1");
    const std::string renewal = text("text_renewal");
    backKey();
    GameView::loadPage("quest");
    EXPECT_EQ(text("text_renewal"), renewal);
    tap("tabs.btn_tab_0");
    EXPECT_NE(text("text_renewal"), renewal);
}

/// The answer to the battle's start contains a quest that is missing in the client's list. The client must add it.
TEST_F(Quests, AdvanceWithTheStartOfAnAdvancedBattle)
{
    login();
    spoil("game/defence/doAhDefence", "answer", 1,
          "<r><quest><qseq>900</qseq><seq_state>4</seq_state></quest><did>1</did><script>1,1|24,1,1</script><hero_list>"
          "<hero><idx>1</idx><hero_type>Dark</hero_type><sub_type>1</sub_type><tower_level>1</tower_level><atk>9</atk>"
          "<speed>9</speed><range>9</range></hero></hero_list></r>");
    AttackLogic::defenceStart({Battle::Advanced, 1, 1}, 0, {}, {});
    waitForCover();
    ASSERT_TRUE(until([] { return !Http::active(); }));
    EXPECT_EQ(std::ranges::count(QuestData::quest_list, 900, &Quest::qseq), 1);
}

/// Arena quests appear only when the player can enter the arena. Otherwise, the quest's button would lead to a closed
/// page.
TEST_F(Quests, ArenaQuestsWaitUntilTheArenaIsOpen)
{
    const auto isAsked = [] {
        GameView::loadPage("quest");
        until([] { return !Http::active(); });
        return std::ranges::any_of(QuestData::getQuestListDaily(), [](const auto& quest) { return quest->seq == 6; });
    };
    login();
    set("player.level=9");
    set("player.daily_remain=0"); // ends the day, so that new daily quests begin
    EXPECT_FALSE(isAsked());
    set("player.level=10");
    EXPECT_TRUE(isAsked());
}

/// All battles of the campaign count for the quest "On guard" and for the guild, also those whose answers contain no
/// quests.
TEST_F(Quests, EachKindOfBattleCounts)
{
    constexpr int on_guard = 1002;
    const std::tuple<const char*, Battle, int> battles[] = {{"normal", {Battle::Stage, 2, 1}, 0},
                                                            {"elite", {Battle::Stage, 2, 11}, 0},
                                                            {"advanced", {Battle::Advanced, 2, 1}, 0},
                                                            {"of the event", {Battle::Stage, 101, 1}, 0},
                                                            {"quick", {Battle::Stage, 2, 1}, 2}};
    login();
    GuildLogic::join(1, "", {});
    AttackLogic::reqSectionData(101);
    waitForCover();
    for (const char* change : {"section.2.stage_reward=33333333333333333333", "section.101.h1=111", "player.ap=100"})
        set(change);
    for (const auto& [name, battle, times] : battles) {
        SCOPED_TRACE(name);
        set("quest." + std::to_string(on_guard) + ".count1=0");
        QuestLogic::loadQuestList(false);
        ASSERT_TRUE(until([&] { return quest(on_guard).count1 == 0; }));
        GuildLogic::requestCurrGuild();
        waitForCover();
        const auto contribution = GuildData::guild->contribution;
        if (times > 0)
            AttackLogic::fastAttack(battle, times);
        else
            AttackLogic::defenceStart(battle, 0, {}, [](const Battle& begun, const Element&, const Element&) {
                AttackLogic::defenceEnd(begun, 1, "", {});
            });
        EXPECT_TRUE(until([&, battles = std::max(1, times)] { return quest(on_guard).count1 == battles; }));
        GuildLogic::requestCurrGuild();
        waitForCover();
        EXPECT_GT(GuildData::guild->contribution, contribution);
    }
}

/// A daily quest counts for "A full day" as soon as it is done. At midnight, the rewards of all quests that are done
/// arrive by mail, even if the client hasn't reported these quests.
TEST(DailyQuests, DoneQuestsAreNeverLost)
{
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    World world("returning");
    const auto letters = [&] {
        Actions::answer(world, "quest/QuestList", {});
        return world.all("mail").size();
    };
    const std::size_t before = letters();
    Reply reply("en");
    for (const char* goal : {"NormalTaxCount", "DefenceCompleteCount", "HeroTrainCount"})
        ::Quests::count(world, goal, reply.root(), 5);
    EXPECT_EQ(world.find("quest", "qseq", 1007)["count1"], 3);
    ::Quests::count(world, "TryEnhanceEquipCount", reply.root(), 2);
    EXPECT_EQ(world.find("quest", "qseq", 1007)["count1"], 3) << "two of three times aren't enough";
    ::Quests::count(world, "TryEnhanceEquipCount", reply.root());
    world.set("player.daily_remain=0");
    EXPECT_EQ(letters(), before + 5) << "four quests, and that for all of them";
}

/// The quests that begin after the tutorial count what the player has done in its lessons.
TEST(FirstQuests, CountTheLessons)
{
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    World world("new");
    world.set("player.name=Ardent");
    const Record last = world.add("quest");
    last["qseq"] = 116;
    last["seq_state"] = int(Quest::STATE_READY);
    Actions::answer(world, "quest/doCheckComplete", {{"quest_id", "1"}, {"quest_seq", "16"}});
    const std::pair<int, int> counts[] = {{201, 1}, {1002, 5}, {1003, 1}, {1007, 2}, {1101, 5}, {1201, 5}};
    for (const auto& [qseq, count] : counts) EXPECT_EQ(world.find("quest", "qseq", qseq)["count1"], count) << qseq;
    EXPECT_TRUE(world.find("quest", "qseq", 201).is("seq_state", int(Quest::STATE_READY)))
        << "otherwise, the client's toast would cover the reward of the tutorial";
}

/// The quest "More towers" asks the player to place a hero. Removing one isn't enough.
TEST(FirstQuests, CountOnlyPlacedHeroes)
{
    constexpr int more_towers = 202;

    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    World world("returning");
    const Record quest = world.add("quest");
    quest["qseq"] = more_towers;
    quest["seq_state"] = int(Quest::STATE_PROGRESS);
    const auto countAfter = [&](const char* first, const char* second) {
        Actions::answer(world, "defence/doDeploy",
                        {{"section_id", "2"},
                         {"h1", first},
                         {"h2", second},
                         {"sub_type", "11111111"},
                         {"quest", std::to_string(more_towers)}});
        return int(quest["count1"]);
    };
    for (const char* place : {"h1", "h2", "h3"}) world.find("section", "section_id", 2)[place] = 0;
    world.find("section", "section_id", 2)["h1"] = 111;
    EXPECT_EQ(countAfter("0", "0"), 0);
    EXPECT_EQ(countAfter("0", "111"), 1);
}

/// Weekly quests start anew each week. A reward that wasn't collected arrives by mail.
TEST_F(Quests, WeeklyQuestsStartAnew)
{
    login();
    GameView::loadPage("quest"); // in the town, each new day would bring another letter, with the attendance reward
    const int unread = GameData::player->unread;
    const auto counts = [] {
        GameView::loadPage("quest");
        until([] { return !Http::active(); });
        std::vector<int> counts;
        for (const auto& quest : QuestData::getQuestListEvent()) counts.push_back(quest->count1);
        return counts;
    };
    const auto newDay = [] {
        set("player.daily_remain=0");
        PlayerLogic::reqPlayerInfo();
        until([] { return !Http::active(); });
    };
    for (const char* change : {"quest.1101.count1=9", "quest.1102.count1=15", "quest.1102.seq_state=4"}) set(change);
    newDay();
    EXPECT_THAT(counts(), testing::UnorderedElementsAre(9, 15, 0, 0, 0, 0));

    for (const char* change : {"quest.1101.round=1", "quest.1102.round=1"}) set(change);
    newDay();
    EXPECT_THAT(counts(), testing::UnorderedElementsAre(0, 0, 0, 0, 0, 0));
    EXPECT_EQ(GameData::player->unread, unread + 1);
}

/// Season quests go on until the announced day. Those that begin in the last month of a season belong to the next one.
TEST(SeasonQuests, LastUntilTheAnnouncedDay)
{
    struct {
        const char *begin, *end, *told;
    } const cases[] = {
        {"2026-12-29", "2027-03-31", "March"},     {"2027-01-01", "2027-03-31", "March"},
        {"2027-02-28", "2027-03-31", "March"},     {"2027-03-01", "2027-06-30", "June"},
        {"2027-08-31", "2027-09-30", "September"}, {"2027-10-31", "2027-12-31", "December"},
    };
    constexpr double week = 7 * 24 * 3600;
    const auto noonOf = [](const char* day) {
        std::tm date{.tm_hour = 12, .tm_isdst = -1};
        std::istringstream(day) >> std::get_time(&date, "%Y-%m-%d");
        return double(std::mktime(&date));
    };

    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    for (const auto& [begin, end, told] : cases) {
        SCOPED_TRACE(begin);
        World world("returning");
        const auto answerAt = [&](double moment) {
            setClock(moment);
            return Actions::answer(world, "quest/QuestList", {});
        };
        const auto battles = [&] { return int(world.find("quest", "qseq", 1201)["count1"]); };
        EXPECT_THAT(answerAt(noonOf(begin)), testing::HasSubstr(std::string("Until the end of ") + told));
        world.set("quest.1201.count1=43");
        for (double moment = noonOf(begin); moment < noonOf(end); moment += week) answerAt(moment);
        const double midnight = Calendar::at(0, 1, noonOf(end));
        answerAt(midnight - 1);
        EXPECT_EQ(battles(), 43);
        answerAt(midnight + 1);
        EXPECT_EQ(battles(), 0);
    }
    setClock(0);
}

} // namespace
