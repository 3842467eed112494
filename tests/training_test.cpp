// Tests of the training ground, with the local server.

#include <gmock/gmock.h>

#include <algorithm>
#include <sstream>

#include "Hands.h"
#include "OnlineTest.h"
#include "game/data/AttackData.h"
#include "game/data/Changes.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/QuestData.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/TutorialLogic.h"
#include "game/display/page/sub/TrainPage.h"
#include "game/display/popup/main/VolatileBPopup.h"
#include "game/logic/AttackLogic.h"
#include "game/logic/HeroLogic.h"
#include "game/logic/PlayerLogic.h"
#include "platform/Http.h"
#include "platform/Stage.h"

namespace {

using testing::HasSubstr;

constexpr int zeus = 111, exp_of_book = 18 * 30; ///< the experience that a book gives to Zeus, at level 18

// The tests begin on the training page, after the login. Some of them change the server's data
// with set(), which the client learns only from a later answer.
class Training : public OnlineTest {
protected:
    Training()
    {
        login();
        GameView::loadPage("train");
    }

    // The hero must belong to the player, because the pointer isn't tested. Each call looks the
    // hero up again, so conditions see the present values.
    static const Hero& hero(int hero_id = zeus) { return *HeroData::getHero(hero_id); }
    static int books() { return ItemData::getItemCountByKey("TrainInstant"); }
    static int hourglasses() { return ItemData::getItemCountByKey("Accelerate"); }

    // The train_type is 0 for heroes who don't train. Those whose time has ended still count until
    // their training is completed.
    static int trained()
    {
        const auto all = HeroData::getHeroList();
        return int(std::count_if(all.begin(), all.end(), [](const auto& hero) { return hero->train_type > 0; }));
    }

    /// Returns the client's data about heroes and gold, as a text.
    static std::string clientState()
    {
        // One text for all values lets a single comparison cover them, and a failure shows which
        // line differs.
        std::ostringstream text;
        for (const auto& hero : HeroData::getHeroList())
            text << hero->hero_id << ": level " << hero->level << ", exp " << hero->exp << ", trains "
                 << hero->train_type << "\n";
        text << "gold " << GameData::player->gold << ", training " << GameData::player->count_train;
        return text.str();
    }

    // Fetches the server's data and opens the page again, so that both the client's data and the
    // display are up to date. A failed wait ends only this function, not the test that calls it.
    static void synchronise()
    {
        bool answered = false;
        // The watcher is registered before the request, so the change can't be missed. It ends
        // with this function, and so can't touch `answered` afterwards.
        const Registration answer = Changes::marked.watch([&] { answered = true; });
        PlayerLogic::reqTimerReset();
        ASSERT_TRUE(until([&] { return answered; }));
        GameView::loadPage("train");
    }

    // Counts the requests to exactly this path. The question mark keeps a path from matching a
    // longer one that begins with it, such as "doTrainInstant" within "doTrainInstantAuto".
    static std::ptrdiff_t countOf(const std::string& lines, const std::string& path)
    {
        std::ptrdiff_t count = 0;
        for (std::size_t at = 0; (at = lines.find(path + "?", at)) != std::string::npos; ++at) ++count;
        return count;
    }
};

/// Each hero trains, stops training, is placed as a tower and is dismissed, in different orders. The first answer to
/// each action is lost.
TEST_F(Training, HeroesAndGoldStayConsistentOnABadConnection)
{
    useLocalFeatures();
    struct {
        const char *name, *path;
        std::function<void(int hero_id)> act;
    } const deeds[] = {
        {"train", "hero/train/doTrain", [](int hero_id) { HeroLogic::train(hero_id, 1); }},
        {"place", "defence/doDeploy",
         [](int hero_id) {
             // Changes a copy of the present towers, so that the others stay. The index 4 is the
             // fifth place.
             auto heroes = AttackData::getSection(2)->heroes();
             heroes[4] = hero_id;
             AttackLogic::deploy(2, heroes, {1, 1, 1, 1, 1, 1, 1, 1}, [] {});
         }},
        {"dismiss", "hero/doFire",
         [](int hero_id) {
             GameView::loadPage("hero");
             HeroLogic::fire(hero_id);
         }},
        {"stop", "hero/train/doTrainStop", HeroLogic::trainStop},
    };
    // Performs one deed whose first answer is lost, repeats the request from the dialog, and
    // compares the client with the server. The server may receive the same request twice, and must
    // not charge for it twice. A deed may also be impossible at this point, for example training a
    // hero who was dismissed before. Then nothing may change.
    const auto act = [&](int hero_id, int number) {
        const auto& deed = deeds[number];
        SCOPED_TRACE(std::to_string(hero_id) + ": " + deed.name);
        const int gold = GameData::player->gold, training = trained();
        // The two kinds of failure alternate through the table: training and dismissing are "cut",
        // placing and stopping are "lost".
        spoil(std::string("game/") + deed.path, number % 2 ? "lost" : "cut");
        deed.act(hero_id);
        ASSERT_TRUE(untilShown("connect"));
        tap("btn_ok");
        // The repeated request must be finished before the states are compared.
        ASSERT_TRUE(until([] { return !Http::active(); }));
        seconds(0.2);
        if (shown().back() == "simple") tap("btn_ok"); // closes the server's refusal
        GameView::loadPage("train");
        // The client's own view is kept before synchronise() replaces it with the server's, or the
        // comparison would always succeed.
        const std::string expected = clientState();
        synchronise();
        EXPECT_EQ(expected, clientState()) << "the client's data must match the server's";
        EXPECT_EQ(text("text_train"), "In training " + std::to_string(trained()) + "/4");
        const bool began = trained() > training;
        // Only a training that has begun costs gold, and only once despite the repetition. The
        // hero is looked up only in that case, because a dismissed one would no longer exist.
        EXPECT_EQ(gold - GameData::player->gold, began ? HeroData::getLevelModel(hero(hero_id).level)->train1_gold : 0);
        for (const int tower : AttackData::getSection(2)->heroes())
            EXPECT_TRUE(tower == 0 || HeroData::getHero(tower)) << tower << " is a tower, but isn't owned";
    };
    std::vector<int> order = {0, 1, 2, 3};
    for (const int hero_id : {307, 403, 105, 201, 303, 401}) {
        set("player_hero.trainup_remain=0");
        for (const int deed : order) act(hero_id, deed);
        // Five steps at a time spread the six heroes over the 24 possible orders: 0123, 0321,
        // 1302, 2130, 3102 and 0132. Each deed thus comes first at least once.
        for (int i = 0; i < 5; ++i) std::next_permutation(order.begin(), order.end());
        // The dismissal may have been refused in this order. The training is ended first, then the
        // dismissal is tried again and must succeed.
        if (HeroData::getHero(hero_id)) act(hero_id, 3);
        if (HeroData::getHero(hero_id)) act(hero_id, 2);
        EXPECT_FALSE(HeroData::getHero(hero_id));
    }
}

/// A hero who stops training early keeps the experience gained so far. When the training time ends, an open page must
/// show that the hero is trained.
TEST_F(Training, TimeBringsExperience)
{
    set("hero.111.train_type=1");
    set("hero.111.train_remain=390");
    // The values above were changed only on the server, so the client has to fetch them.
    synchronise();
    const int before = hero().exp;
    HeroLogic::trainComplete(zeus);
    ASSERT_TRUE(untilShown("simple")) << "a training can't be completed early";
    tap("btn_ok");
    tap("instKind_1.btn_train_ing");
    // The question already tells the gain, and the same 42 points must be added after the answer.
    EXPECT_THAT(text("text_message"), HasSubstr(": 42"));
    tap("btn_ok");
    ASSERT_TRUE(until([] { return hero().train_type == 0; }));
    EXPECT_EQ(hero().exp, before + 42);
    EXPECT_TRUE(canTap("instKind_3.btn_train"));

    set("hero.111.train_type=3");
    set("hero.111.train_remain=2");
    // Two seconds are left, so the wait of three seconds below goes past the end of the training.
    synchronise();
    EXPECT_EQ(text("instSlotBundle.instPaze_0.instSlot_0.lbl_text_train"), "Training");
    EXPECT_FALSE(canTap("instKind_1.btn_train"));
    GameView::loadPage("hero");
    const std::string status = "instSlotBundle.instPaze_0.instSlot_0.lbl_text_train";
    EXPECT_EQ(text(status), "Training");
    seconds(3);
    EXPECT_EQ(text(status), "Trained!") << "the page must update itself";

    GameView::loadPage("train");
    const int level = hero().level;
    tap("instKind_3.instComplete.btn");
    ASSERT_TRUE(until([] { return hero().train_type == 0; }));
    // The finished training adds 5400 to the 42 from the one that was stopped.
    EXPECT_EQ(hero().exp, before + 42 + 5400);
    EXPECT_GT(hero().level, level);
    EXPECT_EQ(text("instFxExpLevelUp.plate.text_level"), "Lv." + std::to_string(hero().level));

    // The new level is still being shown at this moment, so the toast has to wait and appears
    // afterwards.
    VolatileBPopup::load("Done");
    EXPECT_THAT(shown(), testing::Not(testing::Contains("volatile_b"))) << "the toast would cover the new level";
    EXPECT_TRUE(untilShown("volatile_b"));
}

/// The answer arrives between the press and the release, so the page still shows the button.
TEST_F(Training, CanEndWhileTheStopButtonIsPressed)
{
    set("hero.111.train_type=1");
    set("hero.111.train_remain=390");
    synchronise();
    // The position is taken while the button exists, because the release must hit the same spot
    // after the training has ended.
    const Point stop = Hands::middleOf(*Hands::find("instKind_1.btn_train_ing"));
    Stage::press(stop);
    // Stops the training without the dialog, so that its end arrives while the button is held
    // down.
    HeroLogic::trainStop(zeus);
    receiveAnswers();
    ASSERT_EQ(hero().train_type, 0);
    // The release completes a tap on a button that has lost its meaning. It must not open the
    // question about stopping.
    Stage::release(stop);
    EXPECT_THAT(shown(), testing::Not(testing::Contains("decide")));
}

TEST_F(Training, HeroWhoWasDismissedIsNoLongerShown)
{
    constexpr int gladiator = 403;

    // Opens the page with this hero selected, so the dismissal concerns the one on display.
    Page::open<TrainPage>(gladiator);
    HeroLogic::fire(gladiator); // as if on another device
    waitForCover();
    ASSERT_FALSE(HeroData::getHero(gladiator));
    const auto shown = Page::get<TrainPage>()->GetCurSelectHero();
    // Compares the pointers: a page that kept the dismissed hero would hold an object that the
    // hero list no longer has.
    EXPECT_EQ(shown, HeroData::getHero(shown->hero_id));
}

TEST_F(Training, BooksAreReadUntilThePlayerStops)
{
    // The expected total is calculated before the first book is read, as each later level changes
    // what a book gives.
    const int exp = hero().exp, glasses = hourglasses(), all = books(), told = HeroData::expOfBooks(hero(), all);
    EXPECT_EQ(text("text_static_train5"), "1 book: " + std::to_string(exp_of_book) + " exp.");
    // Waits until this many books have been used since the start of the test.
    const auto learnt = [all](int count) { return until([=] { return books() == all - count; }); };
    const auto asked = [] { return countOf(newRequests(), "game/hero/train/doTrainInstantAuto"); };
    // Forgets the requests sent so far, so that the next count starts at zero.
    asked();
    set("player_hero.trainup_remain=1900");
    tap("btn_train_immediate_0");
    EXPECT_TRUE(canTap("btn_train_immediate_0_stop")) << "even before the answer";
    tapUnchecked("btn_train_immediate_0_stop"); // immediately: `tap()` would wait for the answer
    GameView::loadPage("train");                // as if the player had left the page and come back
    tapUnchecked("btn_train_immediate_0");
    // Two taps on the button, with a stop between them and before any answer, must use one book
    // and not two.
    ASSERT_TRUE(learnt(1));
    EXPECT_EQ(hero().exp, exp + exp_of_book);
    EXPECT_EQ(hourglasses(), glasses - 1) << "the trainers were resting, which costs an hourglass";
    seconds(0.5);
    tap("btn_train_immediate_0_stop");
    tap("btn_train_immediate_0");
    ASSERT_TRUE(learnt(2));
    seconds(2.1);
    // The first two books took one request each. The first series was begun at least half a second
    // before the second, so it would have asked again by now, while the new one asks for its third
    // book a little later.
    EXPECT_EQ(asked(), 2) << "the stopped series must not go on beside the new one";
    ASSERT_TRUE(learnt(3));
    waitForCover();
    const auto three_lessons = std::ranges::find(QuestData::quest_list, 1003, &Quest::qseq);
    // The iterator is used in the next line, so a missing quest has to end the test here.
    ASSERT_NE(three_lessons, QuestData::quest_list.end());
    EXPECT_EQ((*three_lessons)->seq_state, Quest::STATE_READY) << "reading must count as training";
    backKey();
    seconds(5);
    // This is the request for the third book, which came after the last count. None may follow in
    // five seconds.
    EXPECT_EQ(asked(), 1) << "the series must end when the page is closed";
    EXPECT_EQ(hourglasses(), glasses - 1);

    GameView::loadPage("train");
    tap("btn_train_immediate_0");
    ASSERT_TRUE(untilShown("simple")) << "the series must end with the last book";
    tap("btn_ok");
    EXPECT_EQ(hero().exp, exp + told);
    // With the 540 points of a book at level 18, this would be the total without any gain from new
    // levels.
    EXPECT_GT(told, all * exp_of_book) << "heroes learn more from a book at a higher level";
    EXPECT_EQ(books(), 0);
    seconds(5);
    EXPECT_TRUE(canTap("btn_train_immediate_0"));
    // The five seconds after the last book must add no further attempt.
    EXPECT_EQ(asked(), 3);

    const int cash = GameData::player->cash, known = hero().exp;
    tap("btn_train_immediate_1");
    ASSERT_EQ(shown().back(), "item_buy");
    // The price is read from the dialog, so the check holds for whatever discount applies.
    const int price = std::stoi(text("text_price_apply_discount"));
    tap("btn_buy");
    ASSERT_TRUE(until([=] { return hero().exp > known; }));
    EXPECT_EQ(GameData::player->cash, cash - price);
}

/// The player stops the series and chooses another hero before the answer arrives. The page must not tell that this
/// hero has learnt something.
TEST_F(Training, OnlyTheReaderOfABookHasLearnt)
{
    const int all = books();
    tap("btn_train_immediate_0");
    // Both taps must come before the answer, so they don't wait as tap() would.
    for (const char* part : {"btn_train_immediate_0_stop", "instSlotBundle.instPaze_0.instSlot_1"}) tapUnchecked(part);
    waitForCover();
    // Stopping doesn't take back a request that is already on its way, so one book is gone.
    EXPECT_EQ(books(), all - 1);
    EXPECT_FALSE(Page::get<TrainPage>()->isBusy());
}

/// While the trainers' cooldown is longer than half an hour, no training can begin. An hourglass ends the cooldown.
TEST_F(Training, HourglassesEndALongRest)
{
    set("player_hero.trainup_remain=2500");
    // The cooldown of 2500 seconds is above the limit of 1800, so the button for the hourglass
    // must appear.
    HeroLogic::requestHeroData();
    waitForCover();
    ASSERT_TRUE(canTap("btn_remove_cooltime.btn"));
    tap("instKind_1.btn_train");
    tap("btn_ok");
    ASSERT_TRUE(untilShown("simple")) << "no training can begin during a long rest";
    tap("btn_ok");
    HeroLogic::requestHeroData();
    waitForCover();
    const int glasses = hourglasses();
    tap("btn_remove_cooltime.btn");
    ASSERT_TRUE(until([=] { return hourglasses() == glasses - 1; }));
    EXPECT_FALSE(canTap("btn_remove_cooltime.btn"));

    seconds(2); // until the animation has ended
    // One second above the limit: after the next second, 1800 are left, which no longer counts as
    // a long rest, and the button must vanish by itself.
    receive("<player_hero><trainup_remain>1801</trainup_remain></player_hero>");
    EXPECT_TRUE(canTap("btn_remove_cooltime.btn"));
    seconds(1);
    EXPECT_FALSE(canTap("btn_remove_cooltime.btn"));
    EXPECT_EQ(text("text_remain_time"), "They are ready");

    set("player_hero.trainup_remain=2500");
    HeroLogic::requestHeroData();
    waitForCover();
    // The reading itself spends an hourglass to end the rest. When the third button is handled,
    // there is no rest left to remove, so the player gets a message instead of losing another one.
    for (const char* button : {"btn_train_immediate_0", "btn_train_immediate_0_stop", "btn_remove_cooltime.btn"})
        tapUnchecked(button); // before the answer
    EXPECT_TRUE(untilShown("simple")) << "the stopped series has already used an hourglass";
    // Counted from before the first removal: one hourglass for that and one for the series.
    EXPECT_EQ(hourglasses(), glasses - 2);
}

TEST_F(Training, ShowsTheSilverAtAnUnknownVipLevel)
{
    // The amount must be formatted even if the VIP level is one that the game doesn't know: 5000
    // becomes "5K".
    receive("<player><vip>77</vip><gold>5000</gold></player>");
    seconds(0.1);
    EXPECT_EQ(text("text_coin_money"), "5K");
}

/// The tutorial allows only one action: a hero reads a training book. The page selects the second hero, or the first if
/// there is no second.
TEST_F(Training, GuideLeadsToTheFirstLesson)
{
    GameData::player->tutorial = 0;
    TutorialLogic::setType("train");
    GameView::loadPage("train");
    // The slots count from 0, so "instSlot_1" is the second hero.
    EXPECT_EQ(text("instSlotHeroCur.text_name"), text("instSlotBundle.instPaze_0.instSlot_1.text_name"));
    // Each of these actions is answered with a dialog, as only the single lesson is allowed.
    for (const char* button : {"instKind_1.btn_train", "btn_train_immediate_0", "btn_advance"}) {
        tap(button);
        ASSERT_EQ(shown().back(), "simple") << button;
        tap("btn_ok");
    }
    // Leaves Zeus as the only hero, for the case without a second one.
    for (const auto& other : HeroData::getHeroList())
        if (other->hero_id != zeus)
            HeroData::deleteOne(
                Element::parse("<hero><hero_id>" + std::to_string(other->hero_id) + "</hero_id></hero>").root);
    GameView::loadPage("train");
    EXPECT_EQ(text("instSlotHeroCur.text_name"), "Zeus");
    const int exp = hero().exp;
    tap("btn_train_immediate_1");
    // The lesson must give exactly one book's worth, 540 points.
    EXPECT_TRUE(until([=] { return hero().exp == exp + exp_of_book; }));
}

TEST_F(Training, SortButtonGoesThroughAllOrders)
{
    std::vector<std::string> orders;
    // Each text is read before its tap, so the fifth one is what the button shows after four taps.
    // It must be the first order again.
    for (int i = 0; i < 5; ++i) {
        orders.push_back(text("btn_sort"));
        tap("btn_sort");
    }
    EXPECT_EQ(orders[4], orders[0]);
    EXPECT_EQ(text("instSlotHeroCur.text_name"), "Zeus") << "the hero must stay selected";
    GameView::loadPage("frame");
    backKey();
    GameView::loadPage("train");
    // Five taps have moved the list one step past a full round. A newly opened page must still
    // start with the first order.
    EXPECT_EQ(text("btn_sort"), orders[0]);
}

} // namespace
