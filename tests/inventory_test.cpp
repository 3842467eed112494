// Tests of the storage, which contains the player's items and equipment, with the local server.

#include <gmock/gmock.h>

#include "Hands.h"
#include "OnlineTest.h"
#include "game/Setting.h"
#include "game/control/GameVarControl.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/Slot/CSlotAsset.h"
#include "game/display/TutorialLogic.h"
#include "game/display/page/sub/InventoryPage.h"
#include "game/display/popup/main/PackageItemPopup.h"
#include "game/logic/EquipLogic.h"
#include "game/logic/HeroLogic.h"
#include "game/logic/ItemLogic.h"
#include "lib/StringUtil.h"
#include "platform/Stage.h"

namespace {

// Logs in before each test body runs. The tests act through taps or direct calls to the logic
// classes, then compare the client's data with what the page shows. Answers arrive later, so a
// test waits with `until` or `untilShown` before it checks a result.
class Inventory : public OnlineTest {
protected:
    Inventory() { login(); }
    // The setting is static and would stay on for the next test in the same process. Resetting it
    // here also covers a test that an `ASSERT` ends early.
    ~Inventory() override { Setting::IS_OSTREL = false; }

    // Numbers of tabs, as `open` passes them to the page. They match the names of the tab buttons,
    // so "btn_tab_1" leads to the packages.
    static constexpr int items = 0, packages = 1, equipment = 2;

    static int gold() { return GameData::player->gold; }
    // Cells count from 0. The name always refers to `instPaze_0`, so a test that needs a cell of
    // `instPaze_1` must build the name itself.
    static std::string cell(int number) { return "instInvenAsset.instPaze_0.instSlot_" + std::to_string(number); }

    void open(int tab)
    {
        waitForCover();
        Page::open<InventoryPage>(tab);
    }

    /// Expects the message of a refusal and closes it. The test prints `why` if there is no message.
    void expectRefusal(const std::string& why)
    {
        // A failed `ASSERT` leaves only this function, not the test that called it. The tap is
        // then skipped, but the lines after the call still run.
        ASSERT_TRUE(untilShown("simple")) << why;
        tap("btn_ok");
    }
};

/// Each action is tried with two faults. With "status", the server doesn't carry out the action. With "lost", the
/// server carries out the action, but the answer is lost.
TEST_F(Inventory, TradesHappenOnceOnABadConnection)
{
    useLocalFeatures();
    struct Trade {
        const char* path;
        std::function<void()> act;
        std::function<int()> left; ///< returns a number that must fall by `takes`
        int takes;
        // Returns a number that must rise by `brings`, compared with its value just before the
        // trade.
        std::function<int()> gained;
        int brings;
    };
    // The returned function looks the item up at each call, so it sees the count after the answer
    // and keeps no pointer to an old entry.
    const auto count = [](int item_id) { return [item_id] { return ItemData::getItem(item_id)->count; }; };
    const auto pieces = [] { return int(EquipData::getAllEquipList().size()); };
    // The prices must be read before the trades, because `getEquip` returns null for a piece that
    // has been sold.
    const int price = EquipData::getEquip(1006)->sell_cost + EquipData::getEquip(1007)->sell_cost;
    // The numbers in `takes` and `brings` are computed here, before the first trade, while the
    // functions beside them are called later. The second row sells the whole stock of items 2 and
    // 3, so its expected numbers would be 0 if they were computed after the sale.
    const Trade trades[] = {
        {"item/doSell", [] { ItemLogic::sell(1, 5); }, count(1), 5, gold, 5 * ItemData::getModel(1)->sell_value},
        {"item/doSellMulti",
         [] {
             ItemLogic::sellMulti({2, 3});
         },
         [=] { return count(2)() + count(3)(); }, count(2)() + count(3)(), gold,
         count(2)() * ItemData::getModel(2)->sell_value + count(3)() * ItemData::getModel(3)->sell_value},
        {"equip/doSell",
         [] {
             EquipLogic::sellMulti({1006, 1007});
         },
         pieces, 2, gold, price},
        {"item/doPackage", [] { ItemLogic::openPackage(31); }, count(31), 1, count(1), 3},
        {"item/doCompose", [] { ItemLogic::compose(2031); }, count(2031), 10, pieces, 1},
    };
    // Flips before each use, so the first, third and fifth trades lose the answer, and the second
    // and fourth get the bad status.
    bool lost = false;
    for (const Trade& it : trades) {
        open(packages);
        // Measured anew for each trade, because earlier rows change the same numbers: gold rises
        // three times, and item 1 is first sold and later comes out of a package.
        const int left = it.left(), gained = it.gained();
        spoil(std::string("game/") + it.path, (lost = !lost) ? "lost" : "status", 2);
        it.act();
        // The fault lasts for two requests, so the message appears twice and the second "OK" sends
        // the request that succeeds. With "lost", the server has already traded at the first
        // request. The exact differences checked below prove that the repetitions didn't trade
        // again.
        for (int retry = 0; retry < 2; ++retry) {
            ASSERT_TRUE(untilShown("connect")) << it.path;
            EXPECT_EQ(it.left(), left) << it.path << ": nothing may change before the answer";
            tap("btn_ok");
        }
        ASSERT_TRUE(until([&] { return it.left() != left; })) << it.path;
        waitForCover();
        EXPECT_EQ(it.left(), left - it.takes) << it.path;
        EXPECT_EQ(it.gained(), gained + it.brings) << it.path;
        while (shown().back() == "package_item" || shown().back() == "simple") backKey();
        seconds(10);
    }
    open(equipment);
    // Builds the number with a comma: 12045 gives "12", then 45 + 1000 = "1045" without its first
    // digit, so "12,045". The added 1000 keeps the leading zeros. This works from 1,000 to 999,999
    // gold.
    EXPECT_EQ(text("text_gold"), std::to_string(gold() / 1000) + "," + std::to_string(gold() % 1000 + 1000).substr(1));
    EXPECT_EQ(text("text_slot_count"), "5/140") << "two sold, one from the package, one made of shards";
}

/// The client's data is outdated. The server must refuse the whole sale instead of selling a part, and must not pay
/// twice for the same piece.
TEST_F(Inventory, NothingIsSoldTwiceOrInPart)
{
    int before = gold();
    HeroLogic::equip(211, 1005);
    waitForCover();
    EquipData::getEquip(1005)->hero_id = 0; // simulates a client that doesn't know yet that a hero wears this piece
    // Piece 1006 could be sold by itself. It comes first in the list, so a sale that stopped at
    // the worn piece would already have paid for it, and the gold would differ.
    EquipLogic::sellMulti({1006, 1005});
    expectRefusal("a hero wears it");
    EXPECT_EQ(gold(), before);
    // Adds the price of one piece only, and before the sale, while the piece still exists. The
    // comparison of the gold further down would fail if the repeated number were paid twice.
    before += EquipData::getEquip(1006)->sell_cost;
    EquipLogic::sellMulti({1006, 1006});
    ASSERT_TRUE(until([] { return !EquipData::getEquip(1006); }));

    const int price = ItemData::getModel(1)->sell_value;
    // Only the client believes in 99 pieces; the server has twelve. "btn_max" therefore offers 99,
    // and the server has to refuse.
    ItemData::getItem(1)->count = 99;
    open(items);
    tap(cell(0));
    tap("btn_sell");
    tap("btn_max");
    EXPECT_EQ(text("text_price"), StringUtil::commaInt(99 * price));
    tap("btn_buy");
    expectRefusal("there are twelve");
    for (const int count : {0, -5}) {
        ItemLogic::sell(1, count);
        expectRefusal("no number to sell");
    }
    EXPECT_EQ(gold(), before);
    // Selling exactly twelve succeeds only if the refused sales took nothing from the server's
    // stock.
    ItemLogic::sell(1, 12);
    ASSERT_TRUE(until([] { return ItemData::getItem(1)->count == 0; }));
    EXPECT_EQ(gold(), before + 12 * price);
}

// The storage starts with five pieces. Cells 1 and 3 hold the pieces 1005 and 1006, whose prices
// the test adds up in advance.
TEST_F(Inventory, SeveralPiecesCanBeSoldTogether)
{
    open(equipment);
    const int before = gold(), price = EquipData::getEquip(1005)->sell_cost + EquipData::getEquip(1006)->sell_cost;
    const auto note = [] { return text("text_info_multisell"); };
    tap("btn_select_multi");
    EXPECT_FALSE(canTap("btn_sell_multi"));
    tap(cell(1));
    tap(cell(3));
    // A second tap on a chosen cell doesn't undo the choice, so three taps on two cells give
    // "Chosen: 2".
    tap(cell(3));
    EXPECT_EQ(note(), "Chosen: 2");
    tap("btn_sell_multi");
    EXPECT_THAT(text("text_message"), testing::HasSubstr("(2) for " + std::to_string(price)));
    tap("btn_cancel");
    EXPECT_EQ(note(), "Chosen: 2") << "the selection must stay after cancelling";
    // Each drag starts on cell 0, which isn't chosen. If it counted as a tap, the note would say
    // 3, and if it turned the page, the selection would be lost.
    for (const double way : {20, -20, 200}) { // the finger slips, or there is no page to turn to
        drag(cell(0), {way, 0});
        EXPECT_EQ(note(), "Chosen: 2") << way;
    }
    // Turning the page clears the selection, and turning back doesn't restore it, so both cells
    // must be chosen again.
    tap("btn_arrow_next");
    EXPECT_EQ(note(), "Choose what you want to sell.");
    seconds(1);
    tap("btn_arrow_prev");
    seconds(1);
    tap(cell(1));
    tap(cell(3));
    tap("btn_sell_multi");
    tap("btn_ok");
    ASSERT_TRUE(until([] { return !EquipData::getEquip(1005); }));
    EXPECT_EQ(EquipData::getEquip(1006), nullptr);
    EXPECT_EQ(gold(), before + price);
    EXPECT_TRUE(canTap("btn_select_multi"));
    EXPECT_EQ(text("text_slot_count"), "3/140");

    seconds(10);
    tap(cell(0)); // an ingot, which should be melted down instead of sold
    tap("btn_sell");
    EXPECT_THAT(text("text_message"), testing::HasSubstr("melted down"));
    tap("btn_cancel");
    tap("btn_select_multi");
    tap(cell(0));
    tap("btn_sell_multi");
    EXPECT_THAT(text("text_message"), testing::HasSubstr("could be melted"));
}

TEST_F(Inventory, EquipmentHasPagesAndAFilter)
{
    // Tells whether a cell of `instPaze_1` shows its lock. The test uses it on page 6, after five
    // turns from page 1.
    const auto locked = [](int number) {
        const auto page = Page::find<InventoryPage>();
        return page->part<CSlotAsset>("instInvenAsset.instPaze_1.instSlot_" + std::to_string(number))
            .findPart("instLock")
            ->visible;
    };
    open(equipment);
    EXPECT_EQ(text("text_page"), "1/6");
    for (int page = 2; page <= 6; ++page) {
        tap("btn_arrow_next");
        seconds(1);
    }
    EXPECT_EQ(text("text_page"), "6/6");
    // A page has 27 cells, and 140 places fill five pages (135) and five cells of the sixth. Cell
    // 4 is therefore the last open one and cell 5 the first locked one.
    EXPECT_FALSE(locked(140 % 27 - 1));
    EXPECT_TRUE(locked(140 % 27));

    tap("btn_combo_filter");
    tap("instUIComboFilter.btn_0");
    EXPECT_EQ(text("btn_combo_filter"), "Boots");
    // Choosing a filter on page 6 leads back to the first page.
    EXPECT_EQ(text("text_page"), "1/6");
    EXPECT_EQ(text("text_slot_count"), "5/140") << "the count includes all equipment";
    tap(cell(0));
    EXPECT_TRUE(canTap("btn_sell"));
    // The filter leaves this cell empty. Tapping it must drop the selection of cell 0, which
    // disables the button.
    tapUnchecked(cell(1));
    EXPECT_FALSE(canTap("btn_sell")) << "there is only one pair of boots";

    GameData::player->vip = 99; // this VIP level doesn't exist; the page must open anyway
    GameView::loadPage("inventory");
    EXPECT_EQ(text("text_page"), "1/1");
    EXPECT_EQ(text("btn_combo_filter"), "Boots") << "the tab and the filter must stay";
}

/// While the storage is full, the player can't take equipment out of chests and letters.
TEST_F(Inventory, FullStorageIsShown)
{
    const auto says_so = [] { return Hands::find("text_full") != nullptr; };
    // Fills the storage up to `pieces` and waits until the page shows that count. Each new piece
    // gets a number of its own, such as 5005 for the sixth. If there are already enough pieces, it
    // adds none and only waits, which is how the test follows the sale at its end.
    const auto holds = [](int pieces) {
        for (int free = int(EquipData::getUnequipedList().size()); free < pieces; ++free)
            receive("<equip><id>" + std::to_string(5000 + free) + "</id><equip_id>21</equip_id></equip>");
        return until([&] { return text("text_slot_count") == std::to_string(pieces) + "/140"; });
    };
    open(equipment);
    ASSERT_TRUE(holds(139));
    EXPECT_FALSE(says_so());
    ASSERT_TRUE(holds(140));
    EXPECT_TRUE(says_so());
    EquipLogic::sell(1006);
    ASSERT_TRUE(holds(139));
    EXPECT_FALSE(says_so());
}

// Each of these chests needs one place. With five pieces stored, 140 - 5 = 135 chests open and 200
// - 135 = 65 remain. Pieces that heroes wear take no place, so the test counts only the others.
TEST_F(Inventory, AsManyChestsOpenAsTheStorageHasRoomFor)
{
    constexpr int recruits_chest = 31, many = 200, places = 140;
    const int free = places - int(EquipData::getUnequipedList().size());
    set("item.31.count=200");
    ItemLogic::openPackage(recruits_chest, many);
    ASSERT_TRUE(until([] { return EquipData::getUnequipedList().size() == places; }));
    EXPECT_EQ(ItemData::getItem(recruits_chest)->count, many - free);
    waitForCover();
    tap("btn_ok");
    ItemLogic::openPackage(recruits_chest, 2);
    expectRefusal("the storage is full");
    EXPECT_EQ(ItemData::getItem(recruits_chest)->count, many - free);
}

/// Chests contain heroes. A hero whom the player already owns is enhanced instead, up to a maximum. When all heroes
/// have reached this maximum, further chests must still open.
TEST_F(Inventory, ChestsOpenWhenAllHeroesAreFullyEnhanced)
{
    constexpr int kings_chest = 33, many = 99;
    set("player.vip=10");
    set("player.cash=1000000");
    ItemLogic::buy(kings_chest, many, many * 800);
    waitForCover();
    // Read after the purchase, so that the final comparison covers only what the chests bring.
    const int medals = GameData::player->medal;
    for (int i = 0; i < many; ++i) {
        ItemLogic::openPackageDirect(kings_chest);
        waitForCover();
    }
    EXPECT_EQ(ItemData::getItem(kings_chest)->count, 0);
    EXPECT_GT(GameData::player->medal, medals);
}

TEST_F(Inventory, EchoesOfAFullyEnhancedHeroBringMedals)
{
    constexpr int athena = 1109;
    // The order matters: the first change gives the entry of hero 111 the number 109, under which
    // the second change then finds it.
    for (const char* change : {"hero.111.hero_id=109", "hero.109.enhance=3", "item.1109.count=99"}) set(change);
    const int medals = GameData::player->medal;
    ItemLogic::compose(athena);
    ASSERT_TRUE(untilShown("simple"));
    EXPECT_GT(GameData::player->medal, medals);
    EXPECT_TRUE(canTap("instWon.instSlotBundle")) << "the medals must be shown";
}

/// A toast shows a single reward from a chest. A popup lists several rewards.
TEST_F(Inventory, PackageTellsAllItsContents)
{
    const std::string hero = "<hero_list><hero><hero_id>104</hero_id></hero></hero_list>";
    for (const auto& [rewarded, shown_in] : {std::pair<std::string, const char*>{hero, "volatile_b"},
                                             {"<gold>500</gold>", "volatile_b"},
                                             {"<gold>500</gold><medal>3</medal>", "package_item"},
                                             {hero + "<medal>3</medal>", "package_item"}}) {
        // The prepared answer replaces the server's, so the result doesn't depend on what chest 33
        // really contains.
        spoil("game/item/doPackage", "answer", 1, "<r><rewarded>" + rewarded + "</rewarded></r>");
        ItemLogic::openPackageDirect(33);
        EXPECT_TRUE(untilShown(shown_in)) << rewarded;
        if (shown().back() == "package_item") backKey();
        waitForCover();
        // Lets the toast fade. Otherwise the next round could find the old one and pass without a
        // new toast.
        seconds(3);
    }
}

TEST_F(Inventory, RewardPopupHasATitleForEachKind)
{
    const auto reward = std::make_shared<CReward>();
    reward->MakeDataWithCode("i1*3");
    struct Case {
        RewardFor what;
        const char *title, *label, *button;
        bool in_ostrel = false;
    };
    // The third row repeats the second with `IS_OSTREL` set, where both texts must be empty but
    // the button must still work. The last row passes a bare number as the kind and expects the
    // general texts.
    const Case cases[] = {{RewardFor::Package, "Chests", "OK", "btn_ok"},
                          {RewardFor::VipDay, "Today's VIP reward", "Collect", "btn_reward_ok"},
                          {RewardFor::VipDay, "", "", "btn_reward_ok", true},
                          {RewardFor::Event, "", "", "btn_ok"},
                          {RewardFor(99), "Reward", "Collect", "btn_reward_ok"}};
    for (const Case& it : cases) {
        Setting::IS_OSTREL = it.in_ostrel;
        PackageItemPopup::load(reward, it.what);
        EXPECT_EQ(text("lbl_package_pop_text1"), it.title) << int(it.what);
        EXPECT_EQ(text("lbl_package_pop_btn_text1"), it.label) << int(it.what);
        tap(it.button);
        EXPECT_EQ(shown().back(), "volatile_b") << int(it.what);
        seconds(10);
    }
    // Leaving with the back key, instead of the button, must close the popup without the toast.
    PackageItemPopup::load(reward);
    backKey();
    EXPECT_THAT(shown(), testing::AllOf(testing::Not(testing::Contains("package_item")),
                                        testing::Not(testing::Contains("volatile_b"))));
}

TEST_F(Inventory, RewardPopupNamesTheStorageOnlyIfItContainsEverything)
{
    // In the last row, the first reward alone would go into the storage, but the second doesn't,
    // and one such reward is enough to leave out the toast.
    for (const auto& [reward, is_stored] :
         {std::pair("i1*3 e21*1", true), {"h104*1", false}, {"r2*1", false}, {"i1*3 g0*500", false}}) {
        const auto all = std::make_shared<CRewardQuest>();
        all->MakeDataWithCode(reward);
        PackageItemPopup::load(all);
        tap("btn_ok");
        EXPECT_EQ(shown().back() == "volatile_b", is_stored) << reward;
        seconds(3); // until the toast has faded
    }
}

TEST_F(Inventory, ATapRemovesTheMarkOfATabEvenIfTheTutorialDisablesIt)
{
    for (const bool is_beginner : {true, false}) {
        // Set in each round, because the tap of the round before has removed the mark.
        GameVarControl::save("Package", true);
        GameData::player->tutorial = !is_beginner;
        // This guide leads to tab 3, as the next test shows, so a tap on tab 1 goes against it.
        TutorialLogic::setType("heropiece");
        open(items);
        tap("btn_tab_1");
        EXPECT_EQ(shown().back(), "inventory") << is_beginner;
        EXPECT_FALSE(GameVarControl::flag("Package")) << is_beginner;
    }
}

/// The guide shows a new player how to turn pieces into a hero or into equipment.
TEST_F(Inventory, GuidePointsAtTheTabAndThePieces)
{
    GameData::player->tutorial = 0;
    for (const auto& [type, tab, pieces] : {std::tuple("heropiece", 3, 1107), std::tuple("equippiece", 4, 2031)}) {
        const std::string id = std::to_string(pieces);
        // Puts ten pieces into the client's data, so that the tab has something in cell 0 to point
        // at.
        ItemData::updateOne(Element::parse("<item><item_id>" + id + "</item_id><count>10</count></item>").root);
        TutorialLogic::setType(type);
        open(items);
        EXPECT_TRUE(isPointedAt("btn_tab_" + std::to_string(tab))) << type;
        tap("btn_tab_" + std::to_string(tab));
        EXPECT_TRUE(isPointedAt(cell(0))) << type;
        tap(cell(0));
        // Presses again where the last tap left the pointer, which is still on the cell. The hint
        // must not move back from the button.
        Stage::press(Stage::pointer());
        Stage::release(Stage::pointer());
        EXPECT_TRUE(isPointedAt("btn_trade")) << "even after a second tap: " << type;
    }
}

} // namespace
