// Tests of the campaign: the page where battles start, the battles and their rewards.

#include <gmock/gmock.h>

#include "Hands.h"
#include "OnlineTest.h"
#include "game/Config.h"
#include "game/common/InterSwf.h"
#include "game/data/Advice.h"
#include "game/data/AttackData.h"
#include "game/data/FriendData.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/QuestData.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Item.h"
#include "game/data/bean/Player.h"
#include "game/display/Effect/PlayerLevelUpEffect.h"
#include "game/display/GameView.h"
#include "game/display/TutorialLogic.h"
#include "game/display/page/sub/AttackPage.h"
#include "game/display/popup/main/AttackLosePopup.h"
#include "game/display/popup/main/AttackWinPopup.h"
#include "game/display/popup/main/FastAttackPopup.h"
#include "game/logic/AttackLogic.h"
#include "game/logic/EventLogic.h"
#include "lib/L.h"
#include "platform/Http.h"

namespace {

using testing::Contains;
using testing::Not;

class Campaign : public OnlineTest {
protected:
    Campaign() { login(); }

    static void section(const std::string& stars, const std::string& fields = "")
    {
        receive("<section><section_id>2</section_id><stage_reward>" + stars + "</stage_reward>" + fields +
                "</section>");
    }

    /// Starts a battle and reports its result as the battle engine does.
    bool fight(int stars)
    {
        tap("btn_start");
        if (!untilShown("defence") || !until([] { return !contains("in_defence"); })) return false;
        InterSwf::defence_result_updater.update(stars, "");
        return untilShown(stars > 0 ? "attack_win" : "attack_lose");
    }

    /// Each battle lowers this sum, because it costs action points (`ap`), gold (`cash`) or a potion.
    static int purse()
    {
        return GameData::player->ap + GameData::player->cash + ItemData::getItemCountByKey(Config::AP_POTION_KEY);
    }

    static bool contains(const std::string& screen)
    {
        const auto screens = shown();
        return std::find(screens.begin(), screens.end(), screen) != screens.end();
    }
};

TEST_F(Campaign, OpensAtTheNextBattle)
{
    const std::string all(20, '3');
    struct {
        std::string stars;
        std::vector<int> options;
        const char* stage;
    } const ways[] = {
        {"", {0}, "Battle 1"},
        {"3323", {0}, "Battle 5"},
        {all, {0}, "Elite battle 10"},
        {"3333333332", {0}, "Battle 10"}, // the elite battles need one more star
        {"3333333333", {0}, "Elite battle 1"},
        {"33", {0, 1}, "Battle 3"},
        {"333333333", {0, 2}, "Elite battle 1"}, // this battle is still locked; the page shows what is missing
        {all, {0, 2, 2}, "Elite battle 10"},
        {all, {3}, "Hard"},
    };
    for (const auto& way : ways) {
        section(way.stars);
        for (const int option : way.options) AttackPage::load(option);
        EXPECT_EQ(text("text_stage"), way.stage) << way.stars;
    }
}

TEST_F(Campaign, TooltipOfAMonsterCoversNoOtherMonster)
{
    AttackPage::load(0);
    for (int monster = 1; monster <= 4; ++monster) tap("insMonPos" + std::to_string(monster));
}

TEST_F(Campaign, StarRewardsAreCollectedInOrder)
{
    for (const auto& [stars, may] : {std::pair{"333", false}, {"3331", true}}) {
        section(stars);
        AttackPage::load();
        EXPECT_EQ(canTap("btn_reward"), may) << stars << " of 10";
    }
    section("33323");
    AttackPage::load();
    EXPECT_EQ(text("text_cur_star_point"), "14/30");
    EXPECT_TRUE(canTap("btn_reward"));
    section("33323", "<get_reward>1</get_reward>");
    AttackPage::load();
    EXPECT_FALSE(canTap("btn_reward"));
    section("33333333333333333333", "<get_reward>2</get_reward>");
    AttackPage::load();
    tap("btn_normal");
    EXPECT_FALSE(canTap("btn_reward"));
    tap("btn_elite");
    EXPECT_EQ(text("text_cur_star_point"), "30/30");
    EXPECT_TRUE(canTap("btn_reward"));

    AttackData::mSelectSectionId = 1; // all stars of its normal battles are won
    AttackPage::load();
    tap("btn_normal");
    for (const int reward : {1, 2}) {
        tap("btn_reward");
        waitForCover();
        EXPECT_EQ(AttackData::getSection(1)->get_reward, reward);
    }
    EXPECT_FALSE(canTap("btn_reward"));
}

TEST_F(Campaign, AVictoryBringsStarsCardsAndTheNextBattle)
{
    const int gold = GameData::player->gold, points = GameData::player->ap;
    const auto heroes = HeroData::getHeroList().size();
    tap("btn_attack");
    ASSERT_EQ(text("text_stage"), "Battle 4");
    ASSERT_TRUE(fight(3));
    EXPECT_LT(GameData::player->ap, points);
    EXPECT_EQ(HeroData::getHeroList().size(), heroes) << "the battle's towers aren't heroes of the player";
    EXPECT_GT(GameData::player->gold, gold);
    EXPECT_EQ(text("text_money"), std::to_string(GameData::player->gold - gold));

    const CSlotAssetBundle& found = Popup::get<AttackWinPopup>()->part("instSlotBundle");
    EXPECT_TRUE(found.cells()[0]->thing());
    EXPECT_FALSE(found.cells()[1]->thing()) << "a card that hasn't been turned up";

    ASSERT_TRUE(untilShown("reward_special"));
    const auto owned = [] {
        int count = 0;
        for (const auto& item : ItemData::getItemList()) count += item->count;
        return count;
    };
    const int before = owned();
    for (const char* box : {"btn_box_1", "btn_box_0", "btn_box_2"}) {
        EXPECT_FALSE(canTap("btn_ok")) << "the player would lose the remaining cards";
        tap(box);
        waitForCover();
        EXPECT_FALSE(canTap(box));
    }
    EXPECT_EQ(owned(), before + 2) << "the first card came with the victory";
    tap("btn_ok");
    ASSERT_TRUE(until([] { return canTap("btn_next"); }));
    tap("btn_next");
    EXPECT_EQ(text("text_stage"), "Battle 5");
}

/// The player taps "next" before the reward cards have appeared. The cards must still come before the news about a new
/// region.
TEST_F(Campaign, CardsAreShownBeforeTheNewRegion)
{
    tap("btn_attack");
    ASSERT_TRUE(fight(3));
    ASSERT_TRUE(until([] { return canTap("btn_next"); }));
    ++GameData::player->last_section;
    tap("btn_next");
    for (const char* box : {"btn_box_0", "btn_box_1", "btn_box_2", "btn_ok"}) {
        ASSERT_TRUE(canTap(box));
        tap(box);
        waitForCover();
    }
    seconds(3);
    EXPECT_EQ(shown().back(), "levelup_dialog");
    backKey();
    EXPECT_EQ(shown().back(), "world");
}

/// The player has won all open battles of a region, but hasn't placed a tower in the next region. The page must suggest
/// the next region again.
TEST_F(Campaign, NewRegionIsOfferedAgainWhenNoBattleIsLeft)
{
    section("33333333320000000000");
    ++GameData::player->last_section;
    struct {
        const char* there;
        int option;
        bool is_led;
    } const cases[] = {{"", Config::ATTACKOPTION_NONE, false},
                       {"", Config::ATTACKOPTION_NEXT, true},
                       {"<h1>111</h1>", Config::ATTACKOPTION_NEXT, false}};
    for (const auto& [there, option, is_led] : cases) {
        receive("<section><section_id>3</section_id>" + std::string(there) + "</section>");
        AttackPage::load();
        AttackPage::load(option);
        EXPECT_EQ(text("text_stage"), option == Config::ATTACKOPTION_NEXT ? "Elite battle 1" : "Battle 10");
        seconds(1);
        EXPECT_EQ(contains("levelup_dialog"), is_led) << there << ", " << option;
        if (!is_led) continue;
        backKey();
        EXPECT_EQ(shown().back(), "world");
    }
}

TEST_F(Campaign, UnopenedCardsAreOfferedAfterARestart)
{
    tap("btn_attack");
    ASSERT_TRUE(fight(3));
    for (const int left : {2, 1}) {
        start();
        login();
        ASSERT_TRUE(until([] { return canTap("btn_box_2"); })) << left;
        EXPECT_EQ(canTap("btn_box_1"), left > 1);
        backKey();
        waitForCover();
        EXPECT_EQ(canTap("btn_ok"), left == 1);
    }
    start();
    login();
    EXPECT_FALSE(contains("reward_special"));
}

/// The answer to a victory contains the player's reward cards, but the answer is lost. The client must show the
/// cards after a restart.
TEST_F(Campaign, CardsComeAtTheNextStartAfterALostAnswer)
{
    struct Case {
        const char* report;
        bool loses_card, is_judged;
    };
    for (const Case& it : {Case{"lost", false, true}, {"lost", true, true}, {"status", false, false}}) {
        tap("btn_attack");
        tap("btn_start");
        ASSERT_TRUE(untilShown("defence"));
        ASSERT_TRUE(until([] { return !contains("in_defence"); }));
        spoil("game/defence/doDefenceEnd", it.report);
        InterSwf::defence_result_updater.update(3, "");
        ASSERT_TRUE(untilShown("connect"));
        if (it.loses_card) spoil("game/defence/doGetStageCardReward1", "lost");
        start();
        login();
        if (it.loses_card) tap("btn_ok"); // retries
        waitForCover();
        EXPECT_EQ(contains("simple"), it.is_judged);
        if (it.is_judged) tap("btn_ok");
        EXPECT_FALSE(contains("simple")) << "the cards are reported only once";
    }
}

/// The player takes the second of three cards, but the server's answer is lost. The player must still get the third
/// card, even after a restart.
TEST_F(Campaign, LostAnswerToACardKeepsTheNextCard)
{
    const auto owned = [] {
        int count = 0;
        for (const auto& item : ItemData::getItemList()) count += item->count;
        return count;
    };
    for (const bool tries_again : {true, false}) {
        tap("btn_attack");
        ASSERT_TRUE(fight(3));
        ASSERT_TRUE(until([] { return canTap("btn_box_0"); }));
        const int before = owned();
        tap("btn_box_0");
        spoil("game/defence/doGetStageCardReward1", "lost");
        tap("btn_box_1");
        ASSERT_TRUE(untilShown("connect"));
        if (tries_again) {
            tap("btn_ok");
            waitForCover();
            EXPECT_FALSE(canTap("btn_ok")) << "the player would lose the last card";
        }
        start();
        login();
        if (!tries_again) {
            tap("btn_box_1");
            waitForCover();
            tap("btn_ok"); // closes an error message: the player already has this card
        }
        tap("btn_box_2");
        waitForCover();
        EXPECT_EQ(owned(), before + 2) << tries_again;
        tap("btn_ok");
    }
}

TEST_F(Campaign, TabsSelectNormalAndEliteBattles)
{
    section("33333333333");
    AttackPage::load();
    tap("btn_normal");
    tap("insFlag9.num");
    tap("btn_elite");
    EXPECT_EQ(text("text_stage"), "Elite battle 2");
    tap("btn_normal");
    EXPECT_EQ(text("text_stage"), "Battle 9") << "the other tab must not change the chosen battle";
    tap("insFlag10.num");
    AttackPage::load(Config::ATTACKOPTION_NEXT);
    EXPECT_EQ(text("text_stage"), "Elite battle 1");

    section("33333333");
    AttackPage::load();
    tap("btn_elite");
    tap("btn_start");
    ASSERT_TRUE(untilShown("simple")) << "a popup must say what is missing, and the curtain must stay open";
    EXPECT_FALSE(contains("in_defence"));
    tap("btn_ok");
    tap("btn_normal");
    EXPECT_EQ(text("text_stage"), "Battle 9") << "a look at the locked battles must not change the chosen one";
}

TEST_F(Campaign, ResultNamesTheBattleAsThePageDoes)
{
    Popup::open<AttackLosePopup>(BattleResult{.battle = {Battle::Stage, 2, 12}, .gold = 1250});
    EXPECT_THAT(text("text_message"), testing::EndsWith(": Elite battle 2"));
    EXPECT_EQ(text("text_money"), "1,250");
}

TEST_F(Campaign, BattleCostsTheShownGold)
{
    set("player.ap=0");
    set("item.1.count=0");
    GameData::player->ap = 0;
    for (const auto& item : ItemData::getItemList()) item->count = 0;
    tap("btn_attack");
    const int price = std::stoi(text("start_count")), gold = GameData::player->cash;
    ASSERT_TRUE(fight(0));
    EXPECT_EQ(GameData::player->cash, gold - price);
    EXPECT_THAT(newRequests(), testing::HasSubstr("price=" + std::to_string(price)));
}

TEST_F(Campaign, NoGoldIsTakenWhenPointsWereShown)
{
    useLocalFeatures();
    const int gold = GameData::player->cash;
    set("player.ap=0"); // simulates points spent on another device
    set("item.1.count=0");
    tap("btn_attack");
    tap("btn_start");
    ASSERT_TRUE(untilShown("simple"));
    waitForCover();
    EXPECT_EQ(GameData::player->ap, 0) << "the client must load the current points";
    EXPECT_EQ(GameData::player->cash, gold);
}

TEST_F(Campaign, BeginnersCantSelectOtherBattles)
{
    AttackPage::load();
    // Waits for all answers, because a later answer would overwrite the tutorial's step, which is set below.
    ASSERT_TRUE(until([] { return !Http::active(); }));
    GameData::player->tutorial = 0;
    TutorialLogic::setType("defence");
    tap("tabs.btn_elite");
    EXPECT_THAT(shown(), Contains("simple"));
    EXPECT_EQ(text("text_stage"), "Battle 4");
}

TEST_F(Campaign, ADefeatCostsNoStars)
{
    const std::string before = AttackData::getSection(2)->stage_reward;
    tap("btn_attack");
    ASSERT_TRUE(fight(0));
    EXPECT_EQ(AttackData::getSection(2)->stage_reward, before);
    EXPECT_FALSE(canTap("btn_next"));
    tap("btn_retry");
    EXPECT_EQ(text("text_stage"), "Battle 4");

    set("section.2.stage_reward=33330000000000000000");
    tap("insFlag3.num");
    ASSERT_TRUE(fight(0));
    tap("btn_next"); // enabled, because this battle was won before
    EXPECT_EQ(text("text_stage"), "Battle 4");
}

/// While a battle is loading, a curtain covers the screen. If the battle can't begin, the curtain must open.
TEST_F(Campaign, CurtainOpensAfterErrors)
{
    tap("btn_attack");
    spoil("game/defence/doDefence", "answer", 1,
          "<response><message type=\"2\">invalid_section_stage</message></response>");
    tap("btn_start");
    ASSERT_TRUE(untilShown("simple"));
    seconds(0.5);
    EXPECT_TRUE(canTap("btn_ok")) << "the opening curtain must not keep the player from closing the message";
    ASSERT_TRUE(until([] { return !contains("in_defence"); }));
    tap("btn_ok");
    EXPECT_THAT(shown(), Not(Contains("defence")));
    EXPECT_TRUE(canTap("btn_start"));

    struct {
        const char *fault, *answer;
    } const faults[] = {{"cut", ""}, {"answer", "<html>Sign in to this network</html>"}, {"answer", "no answer"}};
    for (const auto& it : faults) {
        spoil("game/defence/doDefence", it.fault, 1, it.answer);
        tap("btn_start");
        ASSERT_TRUE(untilShown("connect")) << it.answer;
        tap("btn_ok");
        ASSERT_TRUE(untilShown("defence")) << it.answer;
        ASSERT_TRUE(until([] { return GameView::getLoadingCount() > 0; }))
            << "the loading cover must be shown while the curtain opens";
        ASSERT_TRUE(until([] { return !contains("in_defence"); }));
        EXPECT_EQ(GameView::getLoadingCount(), 0) << "the loading cover must disappear";
        InterSwf::defence_result_updater.update(0, "");
        ASSERT_TRUE(untilShown("attack_lose"));
        tap("btn_retry");
    }
}

/// While a battle is loading, a curtain covers the screen. If the session has expired and the login fails, the retry
/// popup must be visible, and the battle begins after it.
TEST_F(Campaign, FailedLoginBehindTheCurtainDelaysTheBattle)
{
    for (const char* step : {"game/auth/DeviceLogin", "game/auth/UserLogin"}) {
        SCOPED_TRACE(step);
        start();
        login();
        section("3");
        AttackPage::load();
        spoil("game/defence/doDefence", "answer", 2, session_expired);
        spoil(step, "answer", 1, session_expired);
        tap("btn_start");
        ASSERT_TRUE(until([] { return canTap("btn_ok"); }));
        tap("btn_ok");
        EXPECT_TRUE(untilShown("defence"));
    }
}

/// The player has paid for a battle, but the answer that starts the battle is lost. If the server refunds the price,
/// the client starts a new battle. Otherwise, a message says that the player has paid.
TEST_F(Campaign, LostBattleStartLeadsToTheBattleOrAMessage)
{
    struct {
        const char *points, *potions;
        bool gives_back;
    } const ways[] = {{"50", "3", true}, {"0", "3", true}, {"0", "0", true}, {"50", "3", false}};
    for (const auto& [points, potions, gives_back] : ways) {
        SCOPED_TRACE(std::string(points) + " points, " + potions + " potions" + (gives_back ? "" : ", kept"));
        set(std::string("player.ap=") + points);
        set(std::string("item.1.count=") + potions);
        start();
        login();
        tap("btn_attack");
        const int price = std::stoi(text("start_count")), before = purse();
        spoil("game/defence/doDefence", "lost");
        tap("btn_start");
        ASSERT_TRUE(untilShown("connect"));
        if (!gives_back) set("battle.did=");
        tap("btn_ok");
        ASSERT_TRUE(untilShown(gives_back ? "defence" : "simple"));
        ASSERT_TRUE(until([] { return !contains("in_defence"); }));
        if (gives_back) {
            InterSwf::defence_result_updater.update(0, "");
            ASSERT_TRUE(untilShown("attack_lose"));
            tap("btn_retry");
        } else {
            EXPECT_EQ(text("text_message"), L::g("UI_CONNECT_POPUP_TEXT_MSG_SPENT"));
            tap("btn_ok");
        }
        EXPECT_TRUE(canTap("btn_start"));
        EXPECT_EQ(purse(), before - price);
    }
}

/// The request that starts a battle is lost twice: first before the server has received it, then after. Meanwhile, the
/// player gets more points than the battle costs.
TEST_F(Campaign, PointsThatComeBackDontHideThePriceOfABattle)
{
    set("player.ap=50");
    start();
    login();
    tap("btn_attack");
    spoil("game/defence/doDefence", "status");
    tap("btn_start");
    ASSERT_TRUE(untilShown("connect"));
    set("player.ap=90");
    spoil("game/defence/doDefence", "lost");
    tap("btn_ok");
    ASSERT_TRUE(untilShown("connect"));
    set("battle.did="); // the server gives nothing back
    tap("btn_ok");
    ASSERT_TRUE(untilShown("simple"));
    EXPECT_EQ(text("text_message"), L::g("UI_CONNECT_POPUP_TEXT_MSG_SPENT"));
}

/// A new level is celebrated in front of the victory, whose stars must not play behind it.
TEST_F(Campaign, StarsWaitForTheNewLevel)
{
    Popup::open<AttackWinPopup>(BattleResult{.battle = {Battle::Stage, 1, 1}, .is_won = true, .stars = 1});
    PlayerLevelUpEffect::load({.level = 5});
    ASSERT_TRUE(until([] { return !contains("levelup"); }));
    EXPECT_FALSE(canTap("btn_go_main"));
    EXPECT_TRUE(until([] { return canTap("btn_go_main"); }));
}

/// A battle's result reaches the server, but the answer is lost. The client must find out that the server has the
/// result.
TEST_F(Campaign, ResultIsKeptWhenItsAnswerIsLost)
{
    for (const int stars : {0, 3, 0}) {
        SCOPED_TRACE(stars);
        const int gold = GameData::player->gold, losses = stars > 0 ? 1 : 2;
        spoil("game/defence/doDefenceEnd", "lost", losses);
        tap("btn_attack");
        tap("btn_start");
        ASSERT_TRUE(untilShown("defence"));
        ASSERT_TRUE(until([] { return !contains("in_defence"); }));
        InterSwf::defence_result_updater.update(stars, "");
        for (int retry = 0; retry < losses; ++retry) {
            ASSERT_TRUE(untilShown("connect"));
            tap("btn_ok");
        }
        ASSERT_TRUE(untilShown(stars > 0 ? "attack_win" : "attack_lose"));
        EXPECT_EQ(text("text_money"), std::to_string(GameData::player->gold - gold));
        expectSameAsServer("the battle");
        if (stars > 0)
            for (const auto& claim : {AttackLogic::getCardReward2, AttackLogic::getCardReward3}) {
                claim([] { ADD_FAILURE() << "the card must not be given again"; }, [] {});
                ASSERT_TRUE(untilShown("simple"));
                tap("btn_ok");
            }
        ASSERT_TRUE(until([] { return canTap("btn_go_main"); }));
        tap("btn_go_main");
        ASSERT_TRUE(until([] { return canTap("btn_attack"); }));
    }
}

/// The report of a victory fails, and the server refuses the retry. The client must show the refusal, not a defeat.
TEST_F(Campaign, RefusedVictoryIsNotShownAsADefeat)
{
    tap("btn_attack");
    tap("btn_start");
    ASSERT_TRUE(untilShown("defence"));
    ASSERT_TRUE(until([] { return !contains("in_defence"); }));
    spoil("game/defence/doDefenceEnd", "status");
    InterSwf::defence_result_updater.update(3, "");
    ASSERT_TRUE(untilShown("connect"));
    spoil("game/defence/doDefenceEnd", "answer", 1, "<r><message type='2'>invalid_stage</message></r>");
    tap("btn_ok");
    ASSERT_TRUE(untilShown("simple"));
    EXPECT_EQ(text("text_message"), L::g("UI_CONST_MESSAGE_TEXT_MSG_invalid_stage"));
    tap("btn_ok");
    waitForCover();
    EXPECT_FALSE(contains("attack_lose"));
    EXPECT_TRUE(canTap("btn_start")) << situation();
}

/// The player has paid for a battle with a potion. The server refuses the battle's result. The client then reloads the
/// game, and the server returns the potion.
TEST_F(Campaign, PotionsAreRefundedWhenTheResultIsRefused)
{
    set("player.ap=0");
    start();
    login();
    const int potions = ItemData::getItemCountByKey("ApPotion");
    tap("btn_attack");
    tap("btn_start");
    ASSERT_TRUE(untilShown("defence"));
    ASSERT_TRUE(until([] { return !contains("in_defence"); }));
    EXPECT_EQ(ItemData::getItemCountByKey("ApPotion"), potions - 1);
    spoil("game/defence/doDefenceEnd", "answer", 1, "<r><message type='2'>invalid_access</message></r>");
    InterSwf::defence_result_updater.update(0, "");
    ASSERT_TRUE(untilShown("simple"));
    tap("btn_ok");
    waitForCover();
    EXPECT_EQ(ItemData::getItemCountByKey("ApPotion"), potions);
    expectSameAsServer("the battle");
}

TEST_F(Campaign, DefeatShowsTheMostHelpfulAdvice)
{
    const auto tells = [](const char* advice) { return testing::StartsWith(L::g(advice, "")); };

    tap("btn_attack");
    ASSERT_TRUE(fight(0));
    EXPECT_EQ(text("text_advice"), L::g("UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_PLACE", HeroData::getModel(309)->name));
    tap("btn_retry");

    section("32", "<h1>111</h1><h2>211</h2><h3>309</h3><h4>411</h4><h5>107</h5><h6>205</h6><h7>307</h7><h8>403</h8>"
                  "<sub_type>11111111</sub_type>");
    receive("<item_list/>", {.replaces = {"item_list"}});
    const auto hasQuest = [](int state) {
        const std::string quest =
            "<quest><group_state>1</group_state><seq_state>" + std::to_string(state) + "</seq_state></quest>";
        QuestData::reload(Element::parse("<r>" + quest + "</r>").root);
    };
    hasQuest(Quest::STATE_PREACCEPT);
    const std::string no_books = "<item_list><item><item_id>8</item_id><count>0</count></item></item_list>",
                      books = "<item_list><item><item_id>8</item_id><count>9</count></item></item_list>",
                      zeus = "<hero><hero_id>111</hero_id><level>18</level><exp>12109</exp>";
    // Each row changes some of the player's data, and names the advice that must follow.
    const struct {
        std::string news;
        const char* advice;
    } steps[] = {
        {"<player><gold>0</gold><medal>0</medal></player>", "UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_WEAR"},
        {"<player><medal>500</medal></player>", "UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_TOWER"},
        {"<player><gold>900000</gold><medal>0</medal></player>", "UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_FORGE"},
        {"<equip_list/>", "UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_TRAIN"},
        {books, "UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_READ"},
        {"<player><count_train>9</count_train></player>", "UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_READ"},
        {no_books, "UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_SKILLS"},
        {zeus + "<train_type>3</train_type><train_remain>60</train_remain></hero>",
         "UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_SKILLS"},
        {zeus + "<train_type>3</train_type></hero>", "UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_COLLECT"},
        {zeus + "</hero>", "UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_SKILLS"},
        // Training would now cost more than half of the player's silver (`gold`), so it isn't advised.
        {"<player><count_train>0</count_train><gold>100</gold></player>", "UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_SKILLS"},
    };
    for (const auto& [news, advice] : steps) {
        receive(news, news == "<equip_list/>" ? UpdateOptions{.replaces = {"equip_list"}} : UpdateOptions{});
        EXPECT_THAT(Advice::afterDefeatAt(2).text, tells(advice)) << news;
    }
    hasQuest(Quest::STATE_READY);
    EXPECT_THAT(Advice::afterDefeatAt(2).text, tells("UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_GIFT"));
    hasQuest(Quest::STATE_PREACCEPT);

    for (const auto& [pirate, advice] :
         {std::pair{"<train_type>1</train_type>", "UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_SKILLS"},
          {"<train_type>0</train_type><squad_idx>6</squad_idx>", "UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_SKILLS"},
          {"<squad_idx>0</squad_idx>", "UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_REBIRTH"}}) {
        receive("<hero><hero_id>404</hero_id><level>1</level>" + std::string(pirate) + "</hero>");
        EXPECT_THAT(Advice::afterDefeatAt(2).text, tells(advice)) << pirate;
    }
    receive("<player><tutorial>1</tutorial></player>");
    Popup::open<AttackLosePopup>(BattleResult{.battle = {Battle::Stage, 2, 1}});
    EXPECT_EQ(text("btn_go_hero"), "Rebirth");
    tap("btn_go_hero");
    EXPECT_EQ(shown().back(), "rebirth_alert");
    tap("btn_ok");
    EXPECT_EQ(text("text_name"), HeroData::getModel(403)->name);

    receive(books);
    Popup::open<AttackLosePopup>(BattleResult{.battle = {Battle::Stage, 2, 1}});
    EXPECT_TRUE(Hands::find("mark_train"));
    EXPECT_FALSE(Hands::find("mark_way")) << "only one of the two buttons may be marked";
    const std::string named = Advice::afterDefeatAt(2).hero->model()->name;
    tap("btn_go_train");
    EXPECT_EQ(text("instStage.instSlotHeroCur.text_name"), named);
    EXPECT_NE(text("instSlotBundle.instPaze_0.instSlot_0.text_name"), named)
        << "the advised hero must not be the default one";
}

/// The advice after a defeat leads to the tower place for the idle hero Artemis: an empty one, or that of the weakest
/// hero.
TEST_F(Campaign, AdviceGivesAnIdleHeroTheRightTower)
{
    constexpr int artemis = 309, squire = 401;
    for (const int weakest : {0, squire}) {
        SCOPED_TRACE(weakest);
        std::array<int, 8> heroes = {111, 211, 411, 107, weakest, 205, 307, 403};
        for (std::size_t i = 0; i < heroes.size(); ++i)
            set("section.2.h" + std::to_string(i + 1) + "=" + std::to_string(heroes[i]));
        set("section.2.sub_type=11111111");
        start();
        login();
        tap("btn_attack");
        ASSERT_TRUE(fight(0));
        const std::string hero = HeroData::getModel(artemis)->name;
        EXPECT_EQ(text("text_advice"),
                  weakest > 0 ? L::g("UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_REPLACE", hero, HeroData::getModel(squire)->name)
                              : L::g("UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_PLACE", hero));
        tap("btn_go_hero");
        tap("btn_select_type_A");
        waitForCover();
        heroes[4] = artemis;
        EXPECT_EQ(AttackData::getSection(2)->heroes(), heroes);
        expectSameAsServer("the new tower");
    }
}

/// After a defeat, the game gives advice. Players who can summon four heroes for free are told to do so. Players who
/// can summon only one are told to read training books.
TEST_F(Campaign, AdviceCountsAllHeroesThatCanBeHired)
{
    section("32", "<h1>111</h1><sub_type>1</sub_type>");
    receive("<hero_list><hero><hero_id>111</hero_id><level>18</level></hero></hero_list>", {.replaces = {"hero_list"}});
    receive("<equip_list/>", {.replaces = {"equip_list"}});
    receive("<item_list><item><item_id>8</item_id><count>200</count></item></item_list>", {.replaces = {"item_list"}});
    QuestData::reload(Element::parse("<r/>").root);
    FriendData::playerMirrin.friend_point = 0;
    for (const auto& [used, advice] : {std::pair{"3", Advice::Kind::Read}, {"0", Advice::Kind::Summon}}) {
        receive("<player><gold>0</gold><medal>0</medal></player><player_hero><friend_recruit_count>" +
                std::string(used) + "</friend_recruit_count></player_hero>");
        EXPECT_EQ(Advice::afterDefeatAt(2).kind, advice) << used << " of 3 heroes hired today";
    }
}

/// The advice to wear better equipment leads to the button "Equip best". It must not be given if the button would leave
/// the equipment in the storage.
TEST_F(Campaign, AdviceAgreesWithEquipBest)
{
    constexpr const char *golden_brooch = "55", *titan_brooch = "85", *golden_boots = "56", *divine_boots = "66";
    const struct {
        const char *slot, *worn, *level, *spare;
        Advice::Kind advice;
    } rows[] = {{"equip6", golden_boots, "1", divine_boots, Advice::Kind::Wear},
                {"equip6", golden_boots, "50", divine_boots, Advice::Kind::CastSkills},
                {"equip5", golden_brooch, "9", titan_brooch, Advice::Kind::CastSkills}};

    section("32", "<h1>111</h1><sub_type>1</sub_type>");
    AttackData::section_model_map.at(2)->tower_map.clear(); // otherwise, the advice would be to summon more heroes
    receive("<item_list/>", {.replaces = {"item_list"}});
    receive("<player><gold>0</gold><medal>0</medal></player>");
    QuestData::reload(Element::parse("<r/>").root);
    for (const auto& [slot, worn, level, spare, advice] : rows) {
        const std::string place = slot;
        receive("<hero_list><hero><hero_id>111</hero_id><level>18</level><" + place + ">1</" + place +
                    "></hero></hero_list>",
                {.replaces = {"hero_list"}});
        receive("<equip_list><equip><id>1</id><hero_id>111</hero_id><equip_id>" + std::string(worn) +
                    "</equip_id><level>" + level + "</level></equip><equip><id>2</id><equip_id>" + spare +
                    "</equip_id><level>1</level></equip></equip_list>",
                {.replaces = {"equip_list"}});
        EXPECT_EQ(Advice::afterDefeatAt(2).kind, advice) << worn << " at level " << level << ", or " << spare;
    }
}

/// The tables of a server may be incomplete.
TEST_F(Campaign, AdviceWorksWithIncompleteTables)
{
    section("32");
    AttackData::section_model_map.at(2)->tower_map.clear();
    EXPECT_EQ(Advice::afterDefeatAt(2).kind, Advice::Kind::Place);

    std::string steps;
    for (const char* level : {"1", "2"})
        steps += "<hero_upgrade_model><hero_type>" + HeroData::getModel(111)->type +
                 "</hero_type><sub_type>1</sub_type><class_level>" + level + "</class_level></hero_upgrade_model>";
    HeroData::initUpgrade(
        Element::parse("<r><hero_upgrade_model_list>" + steps + "</hero_upgrade_model_list></r>").root);
    receive("<hero_list><hero><hero_id>111</hero_id><sub_type1>1</sub_type1></hero></hero_list>",
            {.replaces = {"hero_list"}});
    section("32", "<h1>111</h1><sub_type>1</sub_type>");
    // Removes all quests. Otherwise, the advice would be to collect a quest's reward.
    QuestData::reload(Element::parse("<r/>").root);
    EXPECT_EQ(Advice::afterDefeatAt(2).kind, Advice::Kind::CastSkills) << "no tower of the player can attack";
}

TEST_F(Campaign, EventBattlesBringPointsUntilTheEventEnds)
{
    tap("insWorld");
    ASSERT_TRUE(until([] { return canTap("instWorldMap_0.instEventSection1.btn"); }));
    tap("instWorldMap_0.instEventSection1.btn");
    ASSERT_TRUE(untilShown("decide"));
    tap("btn_ok");
    ASSERT_TRUE(untilShown("frame"));

    tap("btn_attack");
    EXPECT_EQ(text("text_desc"), AttackData::chkEventDefense(1)->name);
    EXPECT_EQ(text("instEvent.text_event_point"), "0 P");
    const int points = GameData::player->ap;
    EXPECT_GT(AttackData::getSection(101)->heroes()[0], 0) << "the heroes of the last section are deployed here, too";
    for (const char* place : {"1", "2", "3", "4", "5", "6", "7", "8"}) set(std::string("section.101.h") + place + "=0");
    tap("btn_start");
    ASSERT_TRUE(untilShown("simple"));
    ASSERT_TRUE(until([] { return !contains("in_defence"); }));
    EXPECT_EQ(text("text_message"), L::g("UI_CONST_MESSAGE_TEXT_MSG_hero_not_deploy"));
    EXPECT_EQ(GameData::player->ap, points);
    tap("btn_ok");
    set("section.101.h1=111");
    ASSERT_TRUE(fight(3));
    ASSERT_TRUE(until([] { return canTap("btn_box_0"); }));
    for (const char* box : {"btn_box_0", "btn_box_1", "btn_box_2", "btn_ok"}) tap(box);
    ASSERT_TRUE(until([] { return canTap("btn_next"); }));
    EXPECT_EQ(text("instEvent.text_points"), "+150");
    tap("btn_next");
    EXPECT_EQ(text("text_stage"), "Battle 2");
    EXPECT_EQ(text("instEvent.text_event_point"), "150 P");

    ask("set", "event_player.event_remain=0"); // the event ends while the page is open
    tap("btn_start");
    ASSERT_TRUE(untilShown("simple"));
    ASSERT_TRUE(until([] { return !contains("in_defence"); }));
    tap("btn_ok");
    EventLogic::getEventinfo();
    waitForCover();
    EXPECT_EQ(text("instEventDesc.text_event_desc"), "The siege is over.");
    tap("btn_start"); // the button now leads to the campaign, like `btn_close`
    ASSERT_TRUE(untilShown("simple"));
    EXPECT_EQ(text("text_message"), L::g("UI_FRAME_TEXT_SIMPLE_POPUP_EVENT_DEFENCE_END"));
    EXPECT_EQ(AttackData::mSelectSectionId, GameData::player->last_section);
}

TEST_F(Campaign, UnfinishedBattleIsRefundedAfterARestart)
{
    // In the last case, the player has no points, so the battle costs a potion.
    for (const char* points : {"player.ap=250", "player.ap=50", "player.ap=0"}) {
        set(points);
        start();
        login();
        const int before = GameData::player->ap, potions = ItemData::getItemCountByKey(Config::AP_POTION_KEY);
        tap("btn_attack");
        tap("btn_start");
        ASSERT_TRUE(untilShown("defence"));
        EXPECT_LT(GameData::player->ap + ItemData::getItemCountByKey(Config::AP_POTION_KEY), before + potions);
        start();
        login();
        EXPECT_EQ(GameData::player->ap, before);
        EXPECT_EQ(ItemData::getItemCountByKey(Config::AP_POTION_KEY), potions);
    }
}

/// Without action points, an advanced battle costs two potions. A player who has only one potion keeps it and pays the
/// whole price in gold.
TEST_F(Campaign, AnAdvancedBattleCostsTwoPotionsOrTheirPrice)
{
    for (const int potions : {1, 2}) {
        SCOPED_TRACE(potions);
        for (const std::string change : {"player.ap=0", "section.2.stage_reward=33333333333333333333"}) set(change);
        set("item.1.count=" + std::to_string(potions));
        start();
        login();
        AttackPage::load(Config::ATTACKOPTION_ADV_DEFENCE);
        const int gold = GameData::player->cash, price = std::stoi(text("start_count"));
        tap("btn_start");
        ASSERT_TRUE(untilShown("defence"));
        EXPECT_EQ(ItemData::getItemCountByKey(Config::AP_POTION_KEY), potions % 2);
        EXPECT_EQ(GameData::player->cash, potions == 1 ? gold - price : gold);
        EXPECT_EQ(price,
                  potions == 1 ? 2 * ItemData::getPrice(*ItemData::getItemModelByKey(Config::AP_POTION_KEY)) : 2);
    }
}

TEST_F(Campaign, WonBattleCanBeRepeatedAsAQuickBattle)
{
    GameData::player->level = GameData::player->org_level = 20;
    tap("btn_attack");
    tap("insFlag1.num");
    const int gold = GameData::player->gold;
    for (const auto& item : ItemData::getItemList()) item->count = 0; // no potions: the player pays with points
    tap("btn_quick");
    ASSERT_TRUE(untilShown("fast_attack"));
    tap("btn_ok");
    ASSERT_TRUE(untilShown("attack_win"));
    EXPECT_GT(GameData::player->gold, gold);
}

TEST_F(Campaign, QuickBattlesOfTheEventAreCountedApart)
{
    const int most = AttackData::eventIn(101)->fast_attack_max;
    for (const int used : {0, 2, most}) {
        receive("<player><fast_attack>1</fast_attack></player><event_player><event_id>1</event_id><attack_cnt>" +
                std::to_string(used) + "</attack_cnt></event_player>");
        Popup::open<FastAttackPopup>(Battle{Battle::Stage, 101, 1});
        EXPECT_EQ(text("text_fast_count"), std::to_string(most - used) + "/" + std::to_string(most));
        EXPECT_EQ(canTap("btn_ok"), used < most) << used;
        backKey();
    }
}

/// In a quick battle, a potion replaces one action point. In other battles, a potion replaces the whole price.
TEST_F(Campaign, QuickBattleShowsItsPriceInPotions)
{
    set("player.ap=0");
    set("item.1.count=12");
    start();
    login();
    Popup::open<FastAttackPopup>(Battle{Battle::Stage, 1, 1});
    EXPECT_EQ(text("text_potion"), "12 −10");
    tap("btn_ok");
    ASSERT_TRUE(untilShown("attack_win"));
    EXPECT_EQ(ItemData::getItemCountByKey(Config::AP_POTION_KEY), 2);
}

} // namespace
