// Tests of double taps and hasty taps: a tap must not hit something that has only just appeared.

#include <gmock/gmock.h>

#include "Hands.h"
#include "OnlineTest.h"
#include "game/Config.h"
#include "game/control/GameVarControl.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/page/Page.h"
#include "game/display/page/sub/HeroEquipPage.h"
#include "game/display/page/sub/HeroRebirthPage.h"
#include "game/display/page/sub/LevelupDialogPage.h"
#include "game/display/popup/main/ClanBoardPopup.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/display/popup/main/EnhancePopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/display/popup/main/VolatileBPopup.h"
#include "game/logic/ClanLogic.h"
#include "game/logic/GuildLogic.h"
#include "game/logic/HeroLogic.h"
#include "platform/Clock.h"

namespace {

class Taps : public OnlineTest {
protected:
    static void tapAtOnce(Point at)
    {
        Stage::press(at);
        Stage::release(at);
    }

    /// Taps twice, slowly enough for answers to arrive in between.
    static void doubleTap(const std::string& button, Point from_middle = {})
    {
        const Point middle = Hands::middleOf(*Hands::find(button));
        const Point at{middle.x + from_middle.x, middle.y + from_middle.y};
        const double second = Clock::now() + 420;
        tapAtOnce(at);
        until([&] { return Clock::now() >= second; });
        tapAtOnce(at);
    }
};

TEST_F(Taps, TapsOnANewPopupAreIgnoredAtFirst)
{
    int decided = 0;
    DecidePopup::load("Sell all?", [&] { ++decided; });
    seconds(2);
    const Point ok = Hands::middleOf(*Hands::find("btn_ok")), cancel = Hands::middleOf(*Hands::find("btn_cancel"));

    // The tap closes the first popup, and another popup opens in the same place.
    tapAtOnce({ok.x + 20, ok.y - 10});
    ASSERT_EQ(decided, 1);
    DecidePopup::load("Really?", [&] { ++decided; });
    tapAtOnce(ok);
    seconds(0.42);
    tapAtOnce(ok);
    EXPECT_EQ(decided, 1) << "the second tap of a double tap must be ignored";
    tapAtOnce(cancel);
    EXPECT_EQ(shown().back(), "title") << "a tap at another place must count";

    // A tap only 0.2 seconds after a popup has opened was meant for something else, and must not close the popup.
    seconds(2);
    SimplePopup::load("News");
    seconds(0.2);
    tapAtOnce(Hands::middleOf(*Hands::find("btn_ok")));
    EXPECT_EQ(shown().back(), "simple");
    seconds(0.2);
    tapAtOnce(Hands::middleOf(*Hands::find("btn_ok")));
    EXPECT_EQ(shown().back(), "title");

    // The guide speaks when the toast has faded.
    VolatileBPopup::load("Saved");
    LevelupDialogPage::load(0, {"Welcome!"}, {}, true);
    ASSERT_TRUE(untilShown("levelup_dialog"));
    tapAtOnce({640, 360});
    EXPECT_EQ(shown().back(), "levelup_dialog") << "nobody could read these words yet";
}

/// Building and drawing a page can take longer than players need to notice the change.
TEST_F(Taps, TapsAreIgnoredFromTheFirstDrawingOn)
{
    constexpr double building = 100, drawing = 400;

    seconds(2);
    const double built = Clock::now() + building;
    Stage::changedUnderFinger();
    Clock::turn(built);
    Clock::turn(built + drawing);
    seconds(0.25);
    EXPECT_TRUE(Stage::isTooSoon({100, 100}));
    seconds(0.1);
    EXPECT_FALSE(Stage::isTooSoon({100, 100}));
}

TEST_F(Taps, DoubleTapReadsOneBook)
{
    login();
    const auto books = [] { return ItemData::getItemCountByKey(Config::TRAIN_INSTANT_ITEM_KEY); };
    const int owned = books();
    ASSERT_GT(owned, 1);
    GameView::loadPage("train");
    seconds(1);
    doubleTap("btn_train_immediate_1");
    waitForCover();
    EXPECT_EQ(books(), owned - 1);
}

/// "Stop" appears in place of the button that starts the automatic repetition, and the other way round.
TEST_F(Taps, DoubleTapStartsOrStopsTheRepetition)
{
    constexpr int titan_sword = 1004;

    login();
    GameView::loadPage("train");
    const auto check = [this](const std::string& start) {
        seconds(1);
        doubleTap(start);
        EXPECT_TRUE(Hands::find(start + "_stop")) << start;
        seconds(1);
        doubleTap(start + "_stop");
        EXPECT_FALSE(Hands::find(start + "_stop")) << start;
    };
    check("btn_train_immediate_0");
    Popup::open<EnhancePopup>(EquipData::getEquip(titan_sword));
    check("btn_enforce_1");
}

/// The tooltip covers the buttons that take off all equipment or choose the best. It closes at the first tap.
TEST_F(Taps, DoubleTapEquipsOnePiece)
{
    constexpr int slot = 3, iron_armour = 1005;

    login();
    const auto hero = HeroData::getHero(111);
    auto expected = hero->equip;
    expected[slot - 1] = iron_armour;
    Page::open<HeroEquipPage>(hero);
    for (const double from_middle : {0, -60}) {
        tap("btn_tab_2");
        tap("instEquipSrc.instPaze_0.instSlot_0");
        seconds(1);
        doubleTap("btn_equip", {from_middle, 0});
        waitForCover();
        EXPECT_EQ(hero->equip, expected) << from_middle;
        HeroLogic::unequip(hero->hero_id, slot);
        waitForCover();
    }
}

/// The popup closes at the first tap. The button that begins the rebirth is below it.
TEST_F(Taps, DoubleTapOnAMaterialDoesNotBeginTheRebirth)
{
    constexpr int satyr = 303;

    login();
    receive("<hero_list><hero><hero_id>203</hero_id></hero><hero><hero_id>204</hero_id></hero>"
            "<hero><hero_id>304</hero_id></hero></hero_list>");
    Page::open<HeroRebirthPage>(HeroData::getHero(satyr));
    tap("instSlotHeroBundle.instSlot_0");
    tap("btn_change_material_none");
    tap("instSlotBundle.instPaze_0.instSlot_2");
    seconds(1);
    newRequests();
    doubleTap("btn_select_material", {0, -20});
    waitForCover();
    EXPECT_EQ(shown().back(), "hero_rebirth");
    EXPECT_THAT(newRequests(), testing::Not(testing::HasSubstr("doRebirth")));
}

/// After a post is deleted, the next one moves to its place. The second tap of a double tap must not delete that post.
TEST_F(Taps, DoubleTapDeletesOnePost)
{
    login();
    GuildLogic::join(1, "", {});
    waitForCover();
    tap("btn_ok");
    ClanLogic::reqClanInfo({});
    waitForCover();
    for (const char* post : {"One", "Two", "Three"}) ClanLogic::doWriteBoard(post, {});
    waitForCover();
    ClanBoardPopup::load();
    ASSERT_TRUE(untilShown("clan_board"));
    seconds(1);
    ASSERT_EQ(text("instSlot_0.text_desc"), "Three");
    doubleTap("instSlot_0.btn_del");
    waitForCover();
    EXPECT_EQ(text("instSlot_0.text_desc"), "Two");
}

TEST_F(Taps, DoubleTapOnTheLandMovesTheMenusOnce)
{
    constexpr Point land{640, 300};

    login();
    const auto& menu = Page::getPage("frame")->part<DisplayObject>("btn_option");
    tapAtOnce(land);
    seconds(0.4);
    const double halfway = menu.x;
    tapAtOnce(land);
    EXPECT_EQ(menu.x, halfway) << "the menus must not jump back";
}

TEST_F(Taps, DoubleTapOnAFreeButtonCostsNothing)
{
    set("player_hero.recruit_count=0");
    GameVarControl::save("arena_welcome", true);
    login();
    const auto owned = [] { return std::pair(GameData::player->cash, ItemData::getItemCountByKey("Recruit3")); };
    for (const auto& [page, button] : {std::pair("battle_arena", "btn_refresh"), std::pair("pub", "btn_rare.btn")}) {
        GameView::loadPage(page);
        waitForCover();
        seconds(1);
        const auto before = owned();
        doubleTap(button);
        waitForCover();
        EXPECT_EQ(owned(), before) << button;
    }
}

} // namespace
