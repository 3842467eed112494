// Tests of the tutorial quests, from a new player's first login, with the local server. The code calls these quests
// lessons.

#include <optional>
#include <random>
#include <set>

#include "Hands.h"
#include "OnlineTest.h"
#include "game/Ui.h"
#include "game/common/InterSwf.h"
#include "game/control/GameVarControl.h"
#include "game/data/AttackData.h"
#include "game/data/GameData.h"
#include "game/data/QuestData.h"
#include "game/data/bean/Player.h"
#include "game/data/constant/ConstMessage.h"
#include "game/display/Effect/PlayerLevelUpEffect.h"
#include "game/display/GameView.h"
#include "game/display/TutorialLogic.h"
#include "game/display/page/Page.h"
#include "game/logic/CashLogic.h"
#include "game/logic/PlayerLogic.h"
#include "platform/Clock.h"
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
        if (language == "ko" && !std::exchange(has_agreed_, true)) { // the terms of use appear once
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

    /// Begins a new game in which the first answer to each action of the tutorial is lost.
    void loseAnswers()
    {
        beginIn("en");
        for (const char* action :
             {"hero/pub/doRareSummon", "hero/pub/doHire", "defence/doDeploy", "defence/doDefence",
              "defence/doDefenceEnd", "item/doCompose", "hero/doAutoEquip", "hero/train/doTrainInstant",
              "hero/doUpgrade", "equip/doUpgrade", "quest/doCheckIntro", "quest/doCheckReady", "quest/doCheckComplete"})
            spoil(std::string("game/") + action, "lost");
    }

    void connect()
    {
        ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
        tap("btn_connect");
    }

    /// Restarts the client with the same account.
    void comeBack()
    {
        start();
        connect();
        ASSERT_TRUE(untilShown("frame"));
    }

    void follow()
    {
        if (shown().back() == "connect")
            comeBack();
        else
            Hands::followGuide();
    }

    /// Repeats `step` until the tutorial has ended.
    void play(const std::function<void()>& step)
    {
        constexpr int most_steps = 60; ///< allowed in one tutorial quest; more steps mean that the guide leads nowhere

        int steps = 0;
        std::string way, lesson;
        const auto isUnfinished = [this] {
            waitForCover();
            seconds(3);                                                            // until the toasts have faded
            return GameData::player->tutorial == 0 || shown().back() == "connect"; // "connect" is the retry popup
        };
        while (isUnfinished()) {
            if (lesson != TutorialLogic::type) lesson = TutorialLogic::type, steps = 0, way = "";
            const std::string top = shown().back();
            way += " " + top;
            if (top == "simple" && canTap("btn_ok")) way += "[" + text("text_message") + "]";
            ASSERT_LT(++steps, most_steps) << lesson << ":" << way;
            step();
        }
    }
    void play()
    {
        play([this] { follow(); });
    }

    /// Follows the guide until the screen is shown.
    void goOn(const std::string& screen)
    {
        for (int steps = 0; shown().back() != screen && steps < 20; ++steps) {
            waitForCover();
            Hands::followGuide();
            seconds(3);
        }
        EXPECT_EQ(shown().back(), screen);
    }
    void goHome()
    {
        for (int steps = 0; shown().back() != "frame" && shown().back() != "chat" && steps < 20; ++steps) {
            waitForCover();
            backKey();
            seconds(1);
        }
    }

    /// Follows the guide, but calls `interrupt` whenever a screen appears for the first time.
    void playInterrupted(const std::function<void()>& interrupt)
    {
        std::set<std::string> known;
        play([&] {
            if (known.insert(shown().back()).second)
                interrupt();
            else
                follow();
        });
    }

    static void tapAgain()
    {
        const Point there = Stage::pointer();
        Stage::press(there);
        Stage::release(there);
    }

    /// Simulates a hasty player, who taps ten times per second without waiting for talks or answers. Each tap follows
    /// the guide, hits a random part that the tutorial uses, or repeats the last tap. The client receives answers at
    /// most once every `delay` milliseconds.
    static void rush(unsigned seed, double delay)
    {
        constexpr int most_taps = 1500; ///< allowed in one tutorial quest; more taps mean that the player is stuck
        constexpr double pause = 100;

        std::vector<std::string> known_ways;
        for (const auto& [lesson, steps] : ConstMessage::DATA)
            for (const GuideStep& step : steps)
                for (const GuideStep::Hint& hint : step.hints) known_ways.push_back(hint.part);

        std::mt19937 random(seed);
        const auto below = [&](std::size_t end) { return random() % end; };
        int taps = 0;
        double answers = 0;
        std::string lesson;
        while (GameData::player->tutorial == 0) {
            if (lesson != TutorialLogic::type) lesson = TutorialLogic::type, taps = 0;
            ASSERT_LT(++taps, most_taps) << "seed " << seed << ", in " << lesson << "; " << situation();
            const std::string& way = known_ways[below(known_ways.size())];
            if (below(3) > 0)
                Hands::followGuide();
            else if (below(3) > 0 && canTap(way))
                Hands::tap(Hands::middleOf(*Hands::find(way)));
            else
                tapAgain();
            Clock::step(pause);
            if (Clock::now() < answers) continue;
            receiveAnswers();
            answers = Clock::now() + delay;
        }
    }

private:
    bool has_agreed_ = false;
};

TEST_F(Lessons, ArrowLeadsToTheirEnd)
{
    beginIn("en");
    play();
}

/// A server whose answers lag behind may send no quests at first, and may leave a step as it was after its talk.
TEST_F(Lessons, LateQuestsDontStopThem)
{
    beginIn("en");
    spoil("game/quest/QuestList", "answer", 1, "<r/>");
    spoil("game/quest/doCheckIntro", "answer", 1,
          "<r><quest><qseq>101</qseq><group_id>1</group_id><seq>1</seq><seq_state>1</seq_state></quest></r>");
    play();
}

/// The server's first answer about the end of each step comes too early. The pauses must not add up.
TEST_F(Lessons, LateAnswersCostOnlyAMoment)
{
    beginIn("en");
    int last = 0;
    const double begin = Clock::now();
    play([&] {
        for (const auto& quest : QuestData::quest_list) {
            if (quest->seq <= last || quest->seq_state != Quest::STATE_PROGRESS) continue;
            last = quest->seq;
            spoil("game/quest/doCheckReady", "answer", 1,
                  "<r><quest><qseq>" + std::to_string(quest->qseq) + "</qseq><group_id>1</group_id><seq>" +
                      std::to_string(last) + "</seq><seq_state>3</seq_state></quest></r>");
        }
        follow();
    });
    EXPECT_LT(Clock::now() - begin, 10 * 60'000);
}

TEST_F(Lessons, ArrowLeadsToTheirEndInKorean)
{
    beginIn("ko");
    play();
}

TEST_F(Lessons, ArrowLeadsToTheirEndInGerman)
{
    beginIn("de");
    play();
}

TEST_F(Lessons, GoOnAfterARestart)
{
    beginIn("en");
    playInterrupted([this] { comeBack(); });
}

/// The player closes the game before turning over the reward cards. The client must offer the cards at the next start,
/// because the cards of the next victory replace them.
TEST_F(Lessons, UnopenedCardsAreOfferedAfterARestart)
{
    beginIn("en");
    goOn("pub");
    goOn("attack");
    goOn("reward_special");
    comeBack();
    EXPECT_TRUE(untilShown("reward_special"));
}

TEST_F(Lessons, GoOnAfterTheBackKey)
{
    beginIn("en");
    playInterrupted([this] { backKey(); });
}

/// Messages about a new level or an earlier purchase can appear at any moment.
TEST_F(Lessons, GoOnAfterOtherMessages)
{
    beginIn("en");
    playInterrupted([] {
        PlayerLevelUpEffect::load({.level = 9});
        ui().speak(CashLogic::treasurer, {"Thank you."});
    });
}

TEST_F(Lessons, SurviveHastyTapsOnASlowConnection)
{
    const char* const languages[] = {"en", "ko", "de"};
    for (unsigned seed = 1; seed <= 8; ++seed) {
        ask("forget"); // deletes the last player, so that the name is free again
        ASSERT_NO_FATAL_FAILURE(beginIn(languages[seed % std::size(languages)]));
        rush(seed, seed % 4 * 400);
    }
}

TEST_F(Lessons, RepeatABattleAfterADefeat)
{
    bool loses = false;
    beginIn("en");
    play([&] {
        if (shown().back() != "defence" || !(loses = !loses)) return follow();
        InterSwf::defence_result_updater.update(0, "");
    });
    EXPECT_EQ(AttackData::getSection(1)->getLastStageIdx(), 5) << "the guide leads through five battles";
}

/// The tutorial asks for an action that the player has already carried out and can't repeat, such as hiring the first
/// hero. The tutorial must go on, even without action points, gold and potions.
TEST_F(Lessons, GoOnAfterActionsThatCameTooEarly)
{
    constexpr int patience = 12;

    const std::set<std::string> done_once = {"hire", "towera", "equippiece", "towerupgrade", "heropiece", "towerb"};
    beginIn("en");
    int steps = 0;
    std::string lesson;
    std::set<std::string> locked_out_of;
    play([&] {
        if (lesson != TutorialLogic::type) lesson = TutorialLogic::type, steps = 0;
        // Delete the client's quests. It then doesn't notice that the player has done the action, and asks again.
        if (done_once.contains(lesson)) QuestData::quest_list.clear();
        if (++steps < patience || !done_once.contains(lesson)) return follow();
        locked_out_of.insert(lesson);
        for (const char* want : {"player.ap=0", "player.cash=0", "item.1.count=0"}) set(want);
        comeBack();
    });
    EXPECT_EQ(locked_out_of, done_once);
}

/// Plays from the first login until the player joins a guild. The server is slow, and lacks the extra features of the
/// local server.
TEST_F(Lessons, WorkWithEveryServer)
{
    behave("strict slow");
    beginIn("en");
    play();
    expectSameAsServer("the lessons");
    goHome();
    ASSERT_TRUE(untilShown("attendance")) << "after the lessons, the town must show the attendance";
    goHome();

    tap("instHUD.btn_gold");
    tap("tabs.btn_tab_0");
    tap("instBtn.btn");
    tap("btn_ok");
    ASSERT_TRUE(untilShown("levelup_dialog")) << "the treasurer must thank the player";
    expectSameAsServer("a purchase");
    goHome();

    set("player.level=10");
    PlayerLogic::reqPlayerInfo();
    waitForCover();
    tap("instInf.btn_battle");
    tap("btn_battle_arena.btn");
    goOn("battle_entry");
    tap("btn_auto");
    tap("btn_ok");
    tap("btn_close");
    tap("instSlot_0.instBtnBattle.btn"); // so early, nobody may be weaker than the player
    ASSERT_TRUE(until([] { return shown().back().starts_with("battle_arena_"); }));
    expectSameAsServer("a battle in the arena");
    goHome();

    tap("instInf.btn_guild");
    tap("row_0.btn_guild_detail_info");
    tap("btn_join");
    ASSERT_TRUE(untilShown("guild_lobby"));
    EXPECT_EQ(text("text_guild_name"), GameData::player->guild_name);
    expectSameAsServer("a guild");
}

/// The server carries out each action of the tutorial, but the answer is lost, and the server can't repeat it. The
/// player restarts the client instead of retrying.
TEST_F(Lessons, GoOnWhenAnswersAreLost)
{
    loseAnswers();
    play();
}

/// About one in four answers has a fault. The player waits for a while before each retry.
TEST_F(Lessons, GoOnOnABadLine)
{
    for (int line = 1; line <= 4; ++line) {
        SCOPED_TRACE(line);
        ask("forget");
        behave("strict");
        ASSERT_NO_FATAL_FAILURE(beginIn("en"));
        behave("strict faulty" + std::to_string(line));
        play([this] {
            if (shown().back() != "connect") return Hands::followGuide();
            seconds(20);
            tap("btn_ok");
        });
        behave("strict");
        expectSameAsServer("the lessons");
        if (HasFailure()) return;
    }
}

/// The server has placed the tower, but the client can't know: the answer is lost, and the request for the player's
/// state fails, too.
TEST_F(Lessons, GoOnWhenTheReloadFailsToo)
{
    behave("strict");
    beginIn("en");
    spoil("game/defence/doDeploy", "lost");
    spoil("game/auth/UserLogin", "answer", 1, "<r><message type='2'>invalid_access</message></r>");
    play([this] {
        if (shown().back() == "connect")
            tap("btn_ok");
        else
            Hands::followGuide();
    });
}

TEST_F(Lessons, GoOnWhenThePlayerRetries)
{
    loseAnswers();
    play([this] {
        if (shown().back() == "connect")
            tap("btn_ok");
        else
            Hands::followGuide();
    });
}

} // namespace
