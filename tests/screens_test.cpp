/*
 * Drives the client's pages, popups and effects as a player would, by tap and back key or by
 * loading a screen through its key, and then compares the keys on the screen with the expected
 * ones. The list that `shown()` returns runs from the lowest screen to the topmost and leaves out
 * hidden pages. Time passes when a test calls `seconds()`, so animations and delays can be checked
 * at chosen moments. Many tests run a table of cases on one client without a reset, so each case
 * starts from the screens that the one before it has left.
 */
#include <gmock/gmock.h>

#include <set>

#include "ClientTest.h"
#include "QuietEngine.h"
#include "game/common/InterSwf.h"
#include "game/common/SoundControl.h"
#include "game/data/BattleResult.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/data/bean/Pvp.h"
#include "game/display/Effect/PlayerLevelUpEffect.h"
#include "game/display/Effect/SwapInDefenceEffect.h"
#include "game/display/GameView.h"
#include "game/display/TutorialLogic.h"
#include "game/display/page/Page.h"
#include "game/display/page/pop/DefencePage.h"
#include "game/display/page/sub/AttackPage.h"
#include "game/display/page/sub/BattlePVPPage.h"
#include "game/display/popup/main/ConnectPopup.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/display/popup/main/SelectTowerTypePopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/display/popup/main/VolatileBPopup.h"
#include "platform/Embedded.h"
#include "platform/Screen.h"
#include "platform/TextField.h"

namespace {

using Keys = std::vector<std::string>;

// Adds two probes to the client's fixture: `clicks()` reads the log, and `layers()` reads the
// visibility of the stage's layers.
class Screens : public ClientTest {
protected:
    Screens()
    {
        const char silence[] =
            "RIFF\x26\0\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x44\xac\0\0\x88\x58\1\0\2\0\x10\0data\2\0\0\0\0\0";
        // The sound contains zero bytes, so its length must come from `sizeof`. The subtraction
        // leaves out the terminating zero that the compiler adds to the literal.
        const auto sound = Sound::fromFile({silence, sizeof silence - 1});
        // Both names contain "btn_click", the text that `clicks()` looks for in the log.
        for (const char* click : {"btn_click1", "btn_click2"}) SoundControl::register_(click, sound);
    }

    /// Returns how many click sounds were played since the last call.
    long clicks()
    {
        const auto lines = logged();
        return std::count_if(lines.begin(), lines.end(),
                             [](const auto& line) { return line.find("btn_click") != std::string::npos; });
    }

    /// Returns the numbers of the visible layers: "024" if the layers 0, 2 and 4 are visible.
    static std::string layers()
    {
        std::string seen;
        // Relies on the game's view being the first child of the root and on its children being
        // the layers in the order of their levels. The cast below isn't checked.
        const auto& all = Stage::root().children()[0];
        // Each level adds one digit, so the result is unambiguous only while the levels stay below
        // 10.
        for (int level = 0; level < GameView::PAGE_LAYER_LEVEL; ++level)
            if (static_cast<Container&>(*all).children()[level]->visible) seen += std::to_string(level);
        return seen;
    }
};

// Opens everything that has a key and collects the class names. Then it goes the other way, from
// the layout files to the classes, to find a screen that no key can open.
TEST_F(Screens, EveryKeyOpensAScreen)
{
    std::set<std::string> opened;
    for (const std::string& key : Page::keys()) opened.insert(Page::getPage(key)->prop->main_class);
    for (const std::string& key : Popup::keys()) {
        const auto popup = Popup::getPopup(key);
        // A popup whose layout gives no size would fail here, with its key in the message.
        EXPECT_GT(popup->popup_width, 0) << key;
        EXPECT_GT(popup->popup_height, 0) << key;
        opened.insert(popup->prop->main_class);
    }
    for (const std::string& key : Effect::keys()) opened.insert(Effect::getEffect(key)->prop->main_class);

    // Each screen with a layout file must have been opened by one of the keys above.
    for (std::string name : Embedded::names("game/display/")) {
        std::replace(name.begin(), name.end(), '/', '.');
        // Cuts off the file's ending at the last dot, so "game/display/page/Page.xml" would become
        // "game.display.page.Page", the form in which `main_class` names a class.
        name.resize(name.rfind('.'));
        // Layout files without a class, or whose class isn't a `View`, aren't screens and are
        // skipped.
        if (!Classes::hasClass(name) || !std::dynamic_pointer_cast<View>(Classes::make(name))) continue;
        EXPECT_TRUE(opened.contains(name)) << name;
    }
}

TEST_F(Screens, MissingRecordIsNamedAndNothingOpens)
{
    // The first way passes no arguments at all, the second passes an empty pointer as the hero.
    // Both must end in the same message.
    const std::function<void()> ways[] = {[] { GameView::loadPopup("select_tower_type"); },
                                          [] { Popup::open<SelectTowerTypePopup>(3, nullptr); }};
    for (const auto& open : ways) {
        try {
            open();
            // This records a failure but throws nothing that the handler below would catch.
            ADD_FAILURE() << "the popup must not open";
        } catch (const std::logic_error& error) {
            EXPECT_STREQ(error.what(), "SelectTowerTypePopup: its argument 2 is missing, a std::shared_ptr<Hero>");
        }
        // Checked after each way, because a popup that was added before the exception would still
        // be on the screen.
        EXPECT_EQ(shown(), (Keys{"title"}));
    }
}

/// On each page, the close button plays one click sound and leads to the page that `back_to` names.
TEST_F(Screens, CloseButtonClicksOnceAndLeadsBack)
{
    GameData::player = std::make_shared<Player>();
    // With `tutorial` at 1, the tutorial no longer locks pages, as the cases of
    // `TutorialLocksOtherPages` show. At 0, some of the pages below might not open.
    GameData::player->tutorial = 1;
    GameData::player_pvp.hero1 = 1; // the arena asks players without a squad to choose one
    GameView::loadPage("bg");
    GameView::loadPage("frame");
    for (const std::string& key : Page::keys()) {
        const auto page = Page::getPage(key);
        // Leaves out the world map, because clouds cover its close button at first.
        if (page->prop->back_to.empty() || key == "world") continue;
        // The attack page needs a section as its argument, which `loadPage()` can't supply from
        // the key alone.
        if (key == "attack")
            Page::open<AttackPage>(std::make_shared<const SectionModel>());
        else
            GameView::loadPage(key);
        // A page may ask the server for data when it opens. The loading cover would then swallow
        // the tap on the close button.
        GameView::removeAllLoading();
        while (shown().back() == "levelup_dialog") backKey(); // closes the guide's explanations of the page
        // Discards the clicks logged so far, so that the next count belongs to the close button
        // alone.
        clicks();
        tap("btn_close");
        EXPECT_EQ(clicks(), 1) << key;
        // Also guarantees that the next page is opened from the same starting point.
        EXPECT_EQ(shown(), (Keys{"bg", "frame", "chat"})) << key;
    }
}

TEST_F(Screens, HiddenLayersAreNotDrawn)
{
    struct Case {
        const char* what;
        std::function<void()> change;
        const char* layers;
    };
    GameData::player = std::make_shared<Player>();
    GameData::player->tutorial = 1;
    // The cases are steps of one sequence and must keep their order. The hero page stays loaded
    // below the battle and the conquest, so removing level 6 brings its layers back, and removing
    // level 2 brings back the town.
    const Case cases[] = {
        {"the title", [] {}, "0123456"},
        {"the town", [] { GameView::loadPage("bg"), GameView::loadPage("frame"); }, "01234567"},
        {"a sub page", [] { GameView::loadPage("hero"); }, "023456"},
        {"a battle", [] { Page::open<DefencePage>(Battle{Battle::First}); }, "6"},
        {"the conquest with its chat", [] { GameView::loadPage("cq_main"); }, "67"},
        {"the sub page again", [] { GameView::removePageLevel(6); }, "023456"},
        {"the town again", [] { GameView::removePageLevel(2); }, "01234567"},
    };
    for (const Case& it : cases) {
        it.change();
        EXPECT_EQ(layers(), it.layers) << it.what;
    }
}

// Compares two kinds of pages: the title is destroyed when the frame replaces it, and the next
// request creates a new one. The hero page is kept after it is unloaded and is returned again.
TEST_F(Screens, DisposablePageIsCreatedAgain)
{
    const auto first = Page::getPage("title");
    GameView::loadPage("frame");
    EXPECT_TRUE(hasLogged("[Page destroy]\ttitle"));
    EXPECT_NE(Page::getPage("title"), first);
    const auto hero = Page::getPage("hero");
    GameView::loadPage("hero");
    GameView::unloadPage(*hero);
    EXPECT_EQ(Page::getPage("hero"), hero);
}

TEST_F(Screens, PopupsAreStacked)
{
    SimplePopup::load("first");
    DecidePopup::load("second", {});
    EXPECT_EQ(shown(), (Keys{"title", "simple", "decide"}));
    GameView::unloadPopupByKey("simple");
    EXPECT_EQ(shown(), (Keys{"title", "decide"}));
    GameView::unloadPopupByKey("simple"); // does nothing, because the popup isn't shown
    EXPECT_EQ(shown(), (Keys{"title", "decide"}));

    // A second "decide" lies on top of the first. Closing by key ends one opening at a time, so
    // the key is still shown after the first call.
    DecidePopup::load("third", {});
    GameView::unloadPopupByKey("decide");
    EXPECT_EQ(shown(), (Keys{"title", "decide"})) << "opened twice, closed once";
    GameView::unloadPopupByKey("decide");
    EXPECT_EQ(shown(), (Keys{"title"}));
}

TEST_F(Screens, BackKeyClosesOneScreenAfterTheOther)
{
    struct Case {
        const char* what;
        std::function<void()> open;
        Keys after;
    };
    // The steps build on each other. The second opens two pages, and the key closes only the
    // battle. The third opens nothing, so the key closes the inventory and the frame reappears.
    // With no page left to close, the key brings the question, and pressed again, it closes the
    // question.
    const Case cases[] = {
        {"closes the top popup", [] { SimplePopup::load("text"); }, {"bg", "frame"}},
        {"closes the highest page",
         [] { GameView::loadPage("inventory"), GameView::loadPage("battle"); },
         {"bg", "inventory"}},
        {"then the next", [] {}, {"bg", "frame"}},
        {"asks before it quits", [] {}, {"bg", "frame", "quit"}},
        {"closes the question", [] {}, {"bg", "frame"}},
    };
    GameView::loadPage("bg");
    GameView::loadPage("frame");
    GameData::player = std::make_shared<Player>();
    GameData::player->tutorial = 1;
    for (const Case& it : cases) {
        it.open();
        backKey();
        EXPECT_EQ(shown(), it.after) << it.what;
    }
}

// The battle hides the hero page. The back key must ask whether to quit, and must not close the
// page that the player can't see.
TEST_F(Screens, BackKeyDoesntCloseHiddenPages)
{
    int pauses = 0;
    // The signal is sent both when the battle pauses and when it goes on, so one question that is
    // cancelled counts twice.
    const Registration battle = InterSwf::inter_battle_pause.watch([&] { ++pauses; });
    GameView::loadPage("hero");
    Page::open<BattlePVPPage>();
    backKey();
    // `shown()` leaves out hidden pages, so the page's layer is looked up directly.
    EXPECT_TRUE(GameView::level_page_map[2]) << "the hero page must stay";
    EXPECT_EQ(shown(), (Keys{"battle_pvp", "quit"}));
    tap("btn_cancel");
    EXPECT_EQ(pauses, 2) << "paused by the key, resumed after the question";
    EXPECT_EQ(shown(), (Keys{"battle_pvp"}));
}

TEST_F(Screens, ToastLetsTapsThrough)
{
    bool closed = false;
    SimplePopup::load("text", [&] { closed = true; });
    VolatileBPopup::load("Done");
    seconds(0.5);
    // Taps a place and not a named button, so that whatever lies on top there gets the tap. The
    // callback runs only if the toast has let it through.
    tap(Point{640, 446}); // the popup's button, which the toast covers
    EXPECT_TRUE(closed);
}

TEST_F(Screens, BackKeyWaitsForTheServer)
{
    SimplePopup::load("text");
    GameView::addLoading();
    backKey();
    EXPECT_EQ(shown(), (Keys{"title", "simple"}));
    GameView::removeLoading();
    // One more removal than there were additions. The count must stop at 0, because a negative
    // count would swallow the next `addLoading()`.
    GameView::removeLoading();
    EXPECT_EQ(GameView::getLoadingCount(), 0);
    backKey();
    EXPECT_EQ(shown(), (Keys{"title"}));
}

TEST_F(Screens, LockAndLoadingCoverBlockTaps)
{
    SimplePopup::load("text");
    GameView::lock("a");
    // Locking twice under one name counts as one lock: the single `unlock()` below must be enough
    // for the last tap to work.
    GameView::lock("a");
    tapUnchecked("btn_ok");
    EXPECT_EQ(shown(), (Keys{"title", "simple"}));
    GameView::unlock("a");
    GameView::addLoading();
    tapUnchecked("btn_ok");
    EXPECT_EQ(shown(), (Keys{"title", "simple"}));
    // With the lock and the cover both gone, the same tap must close the popup. This shows that
    // the earlier taps failed because of them.
    GameView::removeAllLoading();
    tapUnchecked("btn_ok");
    EXPECT_EQ(shown(), (Keys{"title"}));
}

TEST_F(Screens, TutorialLocksOtherPages)
{
    GameData::player = std::make_shared<Player>();
    struct Case {
        int tutorial;
        const char *type, *key;
        bool opens;
    };
    // While `tutorial` is 0, the type decides: "none" leaves the frame open but not the hero page,
    // "train" opens the page of that name, and an empty type locks nothing here. A `tutorial` of 1
    // lifts the lock even with "none".
    const Case cases[] = {{0, "none", "hero", false},  {0, "none", "frame", true},  {0, "", "hero", true},
                          {0, "train", "train", true}, {0, "train", "hero", false}, {1, "none", "hero", true}};
    for (const Case& it : cases) {
        GameData::player->tutorial = it.tutorial;
        TutorialLogic::type = it.type;
        EXPECT_EQ(TutorialLogic::mayOpen(it.key), it.opens) << it.type << " " << it.key;
    }
    GameData::player->tutorial = 0;
    TutorialLogic::type = "train";
    GameView::loadPage("hero");
    // Instead of the locked page, a message appears above the title.
    EXPECT_EQ(shown(), (Keys{"title", "simple"}));
}

TEST_F(Screens, SimpleRunsItsCallbackHoweverItCloses)
{
    const std::pair<const char*, std::function<void()>> ways[] = {{"the button", [this] { tap("btn_ok"); }},
                                                                  {"the back key", [this] { backKey(); }}};
    for (const auto& [name, close] : ways) {
        int closed = 0;
        SimplePopup::load("message", [&] { ++closed; });
        close();
        EXPECT_EQ(closed, 1) << name;
        SimplePopup::load("another");
        close();
        // The same popup is opened again without a callback. A count of 2 would mean that it had
        // kept the old one.
        EXPECT_EQ(closed, 1) << name << ": the callback of an earlier opening is gone";
    }
}

TEST_F(Screens, EveryMessageIsShownTheLatestFirst)
{
    std::string closed;
    // `message` is captured by value, because the loop variable changes before the callbacks run.
    for (const char* message : {"1", "2"}) SimplePopup::load(message, [&closed, message] { closed += message; });
    DecidePopup::load("really?", [] {});
    SimplePopup::load("3", [&] { closed += "3"; });
    // Closes "3", the latest. The cancel button then closes the question, after which the two
    // waiting messages return, "2" before "1".
    tap("btn_ok");
    tap("btn_cancel");
    for (const char* message : {"2", "1"}) {
        EXPECT_EQ(text("text_message"), message);
        tap("btn_ok");
    }
    EXPECT_EQ(closed, "321");
    EXPECT_EQ(shown(), (Keys{"title"}));
}

TEST_F(Screens, ScreensBehindAnEffectIgnoreInput)
{
    GameView::loadPage("bg");
    GameView::loadPage("frame");
    GameView::loadPage("hero");
    GameView::loadEffect("stamp");
    GameView::loadEffect("in_defence"); // the curtain before a battle
    // One of two effects ends. Input must stay blocked until the last has gone, so the key and the
    // tap below must change nothing.
    GameView::unloadEffectByKey("stamp");
    backKey();
    tapUnchecked("btn_close");
    EXPECT_EQ(shown(), (Keys{"bg", "hero", "in_defence"}));
    GameView::unloadEffectByKey("in_defence");
    backKey();
    EXPECT_EQ(shown(), (Keys{"bg", "frame"}));
}

TEST_F(Screens, SimpleCanBeOpenedByItsOwnCallback)
{
    // The callback opens the popup that is just being closed. If the closing went on after the
    // callback, it would remove the second message as well.
    SimplePopup::load("first", [] { SimplePopup::load("second"); });
    tap("btn_ok");
    EXPECT_EQ(shown(), (Keys{"title", "simple"}));
    const TextField& text = Popup::getPopup("simple")->part("text_message");
    EXPECT_EQ(text.text(), "second");
    tap("btn_ok");
    EXPECT_EQ(shown(), (Keys{"title"}));
}

TEST_F(Screens, DecideAsksBeforeItActs)
{
    int decided = 0;
    const auto ask = [&] { DecidePopup::load("really?", [&] { ++decided; }); };
    // The question is declined in both possible ways, by the button and by the back key, and
    // neither may run the callback.
    ask();
    tap("btn_cancel");
    ask();
    backKey();
    EXPECT_EQ(decided, 0);
    DecidePopup::load("really?", [&] {
        ++decided;
        SimplePopup::load("done");
    });
    tap("btn_ok");
    EXPECT_EQ(decided, 1);
    EXPECT_EQ(shown(), (Keys{"title", "simple"})) << "a popup opened by the callback must stay";
}

TEST_F(Screens, CallbackCanAskTheNextQuestion)
{
    std::string agreed;
    // This question waits below "pay?". The callback of "pay?" asks "more?", which must come
    // before the waiting one and must not replace its callback.
    DecidePopup::load("earlier", [&] { agreed += "earlier "; });
    DecidePopup::load("pay?", [&] {
        agreed += "pay ";
        DecidePopup::load("more?", [&] { agreed += "more "; });
    });
    for (const char* question : {"pay?", "more?", "earlier"}) {
        EXPECT_EQ(text("text_message"), question);
        tap("btn_ok");
    }
    EXPECT_EQ(agreed, "pay more earlier ") << "each callback must run once";
    EXPECT_EQ(shown(), (Keys{"title"}));
}

// On other questions the back key means no. Here it counts as a tap on the button, because the
// request still has to be sent.
TEST_F(Screens, BackKeyOnTheRetryPopupRetries)
{
    bool is_sent = false;
    ConnectPopup::load("lost", [&] { is_sent = true; });
    backKey();
    EXPECT_TRUE(is_sent);
}

/// While a battle's report is in flight, the client may create another action. If the report gets lost, too, the other
/// action must not be retried first: what it brings would prove that the report has arrived.
TEST_F(Screens, ActionsThatHadToWaitAreRetriedLast)
{
    // One tap must run both callbacks. The last argument is false for the action that had to wait
    // and true for the one that was really sent.
    std::string sent;
    ConnectPopup::load(
        "lost", [&] { sent += " reward"; }, false);
    ConnectPopup::load(
        "lost", [&] { sent += " report"; }, true);
    tap("btn_ok");
    EXPECT_EQ(sent, " report reward");
}

/// The loading cover takes the taps at once, but darkens the screen only if the answer takes a while.
TEST_F(Screens, QuickAnswersDontMakeTheScreenFlash)
{
    const auto screen = Screen::memory(0.25);
    // The first drawing sets the picture to compare with. The second tells whether anything has
    // changed after `time` seconds.
    const auto changesIn = [&](double time) {
        screen->draw(Stage::root());
        seconds(time);
        return screen->draw(Stage::root());
    };
    SimplePopup::load("news");
    // Lets the popup finish its opening, or its movement would be taken for the darkening.
    seconds(1);
    ASSERT_FALSE(changesIn(0.1)) << "this test needs a still screen";
    // The cover stays invisible for 0.3 seconds and has darkened the screen after 0.7. The third
    // round shows that the delay starts anew after a cover that was visible.
    for (const double waits : {0.3, 0.7, 0.3}) {
        SCOPED_TRACE(std::to_string(waits) + " seconds");
        GameView::addLoading();
        EXPECT_FALSE(canTap("btn_ok"));
        EXPECT_EQ(changesIn(waits), waits > 0.5);
        GameView::removeLoading();
        EXPECT_TRUE(canTap("btn_ok"));
        seconds(0.1);
    }

    GameView::addLoading();
    seconds(1);
    GameView::removeLoading();
    GameView::addLoading(); // the client's own request, which follows an action
    // After an earlier cover, the delay is longer: nothing may change until 1.1 seconds after the
    // second request, and the darkening must follow within the next half second.
    seconds(0.1);
    EXPECT_FALSE(changesIn(1)) << "the player should see what the action has brought";
    EXPECT_TRUE(changesIn(0.5));
}

/// While a battle is loading, a curtain covers the screen. If the request fails, the retry popup must be above the
/// curtain.
TEST_F(Screens, RetryPopupIsAboveTheCurtain)
{
    bool sent = false;
    Effect::open<SwapInDefenceEffect>();
    ConnectPopup::load("lost", [&] { sent = true; });
    // A further message is open besides the retry popup, so two taps are needed until both are
    // answered.
    SimplePopup::load("news");
    tap("btn_ok");
    tap("btn_ok");
    EXPECT_TRUE(sent);
}

/// The curtain stays closed until the server has answered. It has to move all the time, or the game would look frozen.
TEST_F(Screens, CurtainMovesWhileThePlayerWaits)
{
    const auto screen = Screen::memory(0.25);
    const auto hasMoved = [&] {
        seconds(0.25);
        return screen->draw(Stage::root());
    };
    Effect::open<SwapInDefenceEffect>();
    // Looks four times a second for 15 seconds. A single still interval fails the test.
    for (int i = 0; i < 60; ++i) ASSERT_TRUE(hasMoved()) << i;
    const auto curtain = Effect::get<SwapInDefenceEffect>();
    // Lets the curtain open. Two seconds later it must be gone, and its emblem must have stopped,
    // which would otherwise go on moving unseen.
    curtain->reStart();
    seconds(2);
    EXPECT_FALSE(curtain->shown());
    EXPECT_FALSE(curtain->part<Clip>("emblem").playing()) << "nobody sees it any more";
}

TEST_F(Screens, LaterToastReplacesTheEarlier)
{
    std::string closed;
    VolatileBPopup::load("first", [&] { closed += "1"; });
    // The first toast has not run out yet when the second arrives. The second gets its full time:
    // it is still shown after 1.1 seconds and gone after 1.4. The first one's callback is dropped.
    seconds(1.0);
    VolatileBPopup::load("second", [&] { closed += "2"; });
    seconds(1.1);
    EXPECT_EQ(shown(), (Keys{"title", "volatile_b"}));
    seconds(0.3);
    EXPECT_EQ(shown(), (Keys{"title"}));
    EXPECT_EQ(closed, "2");
}

/// A battle can bring a new level and complete a quest. The quest's toast would cover the new level.
TEST_F(Screens, ToastsWaitForTheCelebrationOfANewLevel)
{
    GameData::player = std::make_shared<Player>();
    PlayerLevelUpEffect::load({.level = 5});
    VolatileBPopup::load("Done");
    // Long enough for the toast to appear if nothing held it back. After the celebration is
    // closed, it must come by itself.
    seconds(0.2);
    EXPECT_EQ(shown(), (Keys{"title", "levelup"}));
    Effect::get<PlayerLevelUpEffect>()->close();
    seconds(0.1);
    EXPECT_EQ(shown(), (Keys{"title", "volatile_b"}));
}

} // namespace
