// Tests of the shop, with the local server. A purchase costs the shown price, once, and brings the right goods.

#include <gmock/gmock.h>

#include "OnlineTest.h"
#include "game/data/FriendData.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/bean/Player.h"
#include "game/data/model/PlayerModels.h"
#include "game/display/page/sub/ShopPage.h"
#include "game/display/popup/main/ItemBuyPopup.h"
#include "game/logic/GachaLogic.h"
#include "lib/StringUtil.h"

namespace {

// Drives the shop through its own buttons and texts, and compares what the player sees with the
// item, player and friend data. The fixture logs in and opens the shop on the Items tab, where the
// first slot holds the potion that most tests buy. A test typically notes cash and item count,
// buys, waits for the resulting popup, closes it and checks the difference. Some tests first alter
// prices, the discount or the VIP level in the game data, or spoil the answer to a purchase, so
// the order of altering, opening and tapping matters.
class Shop : public OnlineTest {
protected:
    Shop()
    {
        login();
        Page::open<ShopPage>(ShopTab::Items);
        // ASSERT_TRUE can't be used in a constructor because it returns a value-less result, so a
        // failure here is recorded and the test body still runs.
        EXPECT_TRUE(untilShown("shop"));
    }

    static int potions() { return ItemData::getItemCountByKey("ApPotion"); }
    // The price of one potion after the VIP discount, whereas sell_value is the price before it.
    static int price() { return ItemData::getPrice(*ItemData::getItemModelByKey("ApPotion")); }

    // Buys one potion from the first slot of whichever tab is open. It doesn't wait for the
    // outcome, so the caller must wait for the popup it expects.
    void buyPotion()
    {
        tap("instSlot_0.btn");
        tap("btn_buy");
    }

    /// Expects the message "... is yours." and closes it.
    void seeThanks()
    {
        // The popup appears only after the purchase is answered, so its text can't be read right
        // away. A failure leaves only this helper, and the calling test goes on.
        ASSERT_TRUE(untilShown("simple"));
        EXPECT_THAT(text("text_message"), testing::EndsWith("is yours."));
        tap("btn_ok");
    }
};

TEST_F(Shop, OpensOnTheTabThatSellsAMissingItem)
{
    // A copy, so that changing shop_type doesn't touch the shared item table.
    const auto missing = std::make_shared<ItemModel>(*ItemData::getItemModelByKey("ApPotion"));
    for (missing->shop_type = 0; missing->shop_type <= 6; ++missing->shop_type) {
        ItemBuyPopup::load(missing, 1, {});
        // Types 1 to 4 have a tab, and type 1 belongs to tab 0. The loop also tries 0, 5 and 6,
        // for which the popup must not offer the way to the shop.
        const bool is_sold = missing->shop_type >= 1 && missing->shop_type <= 4;
        ASSERT_EQ(canTap("btn_shop"), is_sold) << missing->shop_type;
        if (!is_sold) {
            backKey();
            continue;
        }
        tap("btn_shop");
        EXPECT_EQ(Page::find<ShopPage>()->part<Tabs>("tabs").chosen(), missing->shop_type - 1);
    }
}

TEST_F(Shop, GoodsCostTheShownPrice)
{
    const int gold = GameData::player->cash, owned = potions(),
              full = ItemData::getItemModelByKey("ApPotion")->sell_value;
    EXPECT_EQ(text("instSlot_0.mc.instTxt"), std::to_string(price()));
    tap("instSlot_0.btn");
    tap("btn_plus");
    tap("btn_plus");
    EXPECT_EQ(text("text_price"), std::to_string(3 * full));
    EXPECT_EQ(text("text_sale"), "VIP 2: 4% off");
    // The discount is rounded for one item and then multiplied. At 15 with 10% off, one costs 13
    // and three cost 39, while rounding the total of 40.5 would give 40.
    EXPECT_EQ(text("text_price_real"), std::to_string(3 * price()));
    tap("btn_buy");
    seeThanks();
    EXPECT_EQ(potions(), owned + 3);
    EXPECT_EQ(GameData::player->cash, gold - 3 * price());
    EXPECT_EQ(text("text_money"), StringUtil::commaInt(GameData::player->cash));

    const int points = FriendData::playerMirrin.friend_point;
    // This tab sells the same potion for 50 friend points, so the cash must stay as it was after
    // the first purchase.
    tap("btn_tab_4");
    buyPotion();
    seeThanks();
    EXPECT_EQ(potions(), owned + 4);
    EXPECT_EQ(FriendData::playerMirrin.friend_point, points - 50);
    EXPECT_EQ(GameData::player->cash, gold - 3 * price());
}

/// Each purchase is tried with two faults. With "status", the server doesn't carry out the purchase. With "lost", the
/// server carries out the purchase, but the answer is lost.
TEST_F(Shop, GoodsArePaidOnceOnABadConnection)
{
    useLocalFeatures();
    for (const char* failure : {"status", "lost"}) {
        // Read anew in each round, since the round before has already changed both values.
        const int gold = GameData::player->cash, owned = potions();
        spoil("game/item/doBuy", failure);
        buyPotion();
        ASSERT_TRUE(untilShown("connect"));
        // Confirming leads to the purchase being completed. After "lost" the server has already
        // carried it out, so a second charge or a second potion would show in the checks below.
        tap("btn_ok");
        seeThanks();
        EXPECT_EQ(potions(), owned + 1) << failure;
        EXPECT_EQ(GameData::player->cash, gold - price()) << failure;
    }
}

/// If the player has seen an old price or discount, nothing is sold, and the shop shows the current price.
TEST_F(Shop, ChangedPriceIsNotTaken)
{
    useLocalFeatures();
    // Looks the model up on each call, so that the current entry is changed and not one kept from
    // an earlier round.
    const auto potion = [] { return ItemData::getItemModelByKey("ApPotion"); };
    const std::string now = std::to_string(price());
    struct {
        const char *tab, *price;
        std::string holds;
        std::function<void()> grow_old;
    } const cases[] = {{"btn_tab_3", "mc", now, [&] { writable(potion()).sell_value = 1; }},
                       {"btn_tab_3", "mc", now, [] { writable(GameData::getVip()).shop_sale = 0.5; }},
                       {"btn_tab_4", "mc_friend", "50", [&] { writable(potion()).friend_price = 1; }}};
    // Read once for all cases, because no refused purchase may change them.
    const int gold = GameData::player->cash, points = FriendData::playerMirrin.friend_point, owned = potions();
    for (const auto& it : cases) {
        const std::string shown_price = std::string("instSlot_0.") + it.price + ".instTxt";
        // The price must be altered before the tab is tapped, so that the slot is filled with the
        // outdated one.
        it.grow_old();
        tap(it.tab);
        EXPECT_NE(text(shown_price), it.holds);
        buyPotion();
        ASSERT_TRUE(untilShown("simple"));
        EXPECT_THAT(text("text_message"), testing::HasSubstr("price has changed"));
        tap("btn_ok");
        // The refusal must also bring back the right price. The next case relies on this, as it
        // starts from correct data.
        EXPECT_TRUE(until([&] { return text(shown_price) == it.holds; }));
        EXPECT_EQ(potions(), owned);
        EXPECT_EQ(GameData::player->cash, gold);
        EXPECT_EQ(FriendData::playerMirrin.friend_point, points);
    }
}

/// The player buys missing star tickets at an outdated price. The server refuses. Then the popup shows the new price.
TEST_F(Shop, MissingItemsCostTheShownPrice)
{
    useLocalFeatures();
    constexpr int silver = 2;
    const auto star = [] { return ItemData::getItemModelByKey("Gacha2"); };
    const int gold = GameData::player->cash;
    writable(star()).sell_value = 1;
    GachaLogic::gachaItemCheck(silver, 10);
    tap("btn_buy");
    ASSERT_TRUE(untilShown("simple"));
    EXPECT_THAT(text("text_message"), testing::HasSubstr("price has changed"));
    tap("btn_ok");
    EXPECT_EQ(GameData::player->cash, gold);

    // The outdated price was 1, so a higher value shows that the current one has arrived. Opening
    // the popup earlier could offer the old price again.
    ASSERT_TRUE(until([&] { return star()->sell_value > 1; }));
    GachaLogic::gachaItemCheck(silver, 10);
    // Only the missing tickets are bought. With 3 owned, 7 would be charged for a draw of 10.
    const int price = ItemData::getPrice(*star()) * (10 - GachaLogic::getTicketCount(silver));
    EXPECT_EQ(text("text_price_apply_discount"), StringUtil::commaInt(price));
    tap("btn_buy");
    ASSERT_TRUE(untilShown("gacha_acquire"));
    EXPECT_EQ(GameData::player->cash, gold - price);
}

TEST_F(Shop, ShowsHowManyLimitedGoodsAreLeft)
{
    // The answer is given here, so the remaining number is known. It must appear with a thousands
    // separator, and seeThanks() doesn't fit because the message ends differently.
    spoil("game/item/doBuy", "answer", 1,
          "<r><limit>1234</limit><rewarded><item_list><item><item_id>1</item_id></item></item_list></rewarded></r>");
    buyPotion();
    ASSERT_TRUE(untilShown("simple"));
    EXPECT_EQ(text("text_message"), "Action Potion is yours.\nThere are 1,234 left.");
}

/// Prices are rounded down. In floating point, 90 * (1 - 0.3) is just below 63, so the price is 62.
TEST_F(Shop, PricesAreRoundedDown)
{
    struct {
        int value;
        double sale;
        int price;
        // The expected discount text, empty without a discount. 0.07 * 100 is slightly above 7 in
        // floating point, yet the text must read 7%, while 2.5% keeps its decimal.
        const char* told;
    } const cases[] = {{15, 0.1, 13, "VIP 2: 10% off"},
                       {90, 0.3, 62, "VIP 2: 30% off"},
                       {100, 0.07, 93, "VIP 2: 7% off"},
                       {50, 0, 50, ""},
                       {2000, 0.025, 1950, "VIP 2: 2.5% off"}};
    const auto potion = ItemData::getItemModelByKey("ApPotion");
    for (const auto& it : cases) {
        writable(potion).sell_value = it.value;
        writable(GameData::getVip()).shop_sale = it.sale;
        EXPECT_EQ(ItemData::getPrice(*potion), it.price) << it.value;
        // The popup is opened after the changes and starts with a count of 1, so its total equals
        // the price of one item.
        tap("instSlot_0.btn");
        EXPECT_EQ(text("text_price_real"), StringUtil::commaInt(it.price));
        EXPECT_EQ(text("text_sale"), it.told);
        tap("btn_close");
    }
}

TEST_F(Shop, CountCanBeTappedOrTyped)
{
    tap("instSlot_0.btn");
    // Taps a part, enters the characters one by one, and then taps elsewhere to end the entry.
    // Without characters the entry stays open. Returns the count as shown.
    const auto after = [&](const std::string& part, const std::string& typed = "") {
        tap(part);
        for (const char digit : typed) Stage::focus()->typed({&digit, 1});
        if (!typed.empty()) tap("instSlot");
        return text("text_product_count");
    };
    // The count stays within 1 and 99: minus at 1 and plus at 99 change nothing, a typed 0 becomes
    // 1, and the x in "12x" is ignored.
    EXPECT_EQ(after("btn_minus"), "1");
    EXPECT_EQ(after("btn_max"), "99");
    EXPECT_EQ(after("btn_plus"), "99");
    EXPECT_EQ(after("text_product_count", "0"), "1");
    EXPECT_EQ(after("text_product_count", "12x"), "12");
    EXPECT_EQ(after("text_product_count"), "") << "empty for the next entry";
    // Leaves the empty entry, which brings back 12, and then adds one.
    tap("btn_plus");
    EXPECT_EQ(text("text_product_count"), "13") << "without an entry, the count must stay";
    tap("text_product_count");
    // The entry is deliberately not ended, so both the price and the purchase must already use the
    // 2.
    Stage::focus()->typed("2");
    EXPECT_EQ(text("text_price_real"), std::to_string(2 * price()));
    const int owned = potions();
    tap("btn_buy");
    seeThanks();
    EXPECT_EQ(potions(), owned + 2) << "the last typed count must apply";
}

/// Each tab always shows the same goods. Some chests need a VIP level.
TEST_F(Shop, TabsKeepTheirGoods)
{
    // The second round returns to tabs that were already shown, which would reveal goods left over
    // from another tab.
    for (int round = 0; round < 2; ++round)
        for (const auto& [tab, first] : std::map<std::string, std::string>{{"btn_tab_0", "Golden Star"},
                                                                           {"btn_tab_1", "Friend's Chest"},
                                                                           {"btn_tab_2", "Recruit's Chest"},
                                                                           {"btn_tab_3", "Action Potion"}}) {
            tap(tab);
            EXPECT_EQ(text("instSlot_0.text_name"), first) << round;
        }
    tap("btn_tab_1");
    EXPECT_FALSE(canTap("instSlot_2.btn")) << "needs VIP 3";
    GameData::player->vip = 3;
    // The tab is tapped again after each change of the VIP level, so that its slots are filled for
    // the new level.
    tap("btn_tab_1");
    EXPECT_TRUE(canTap("instSlot_2.btn"));
    GameData::player->vip = 0;
    tap("btn_tab_1");
    EXPECT_FALSE(canTap("instSlot_0.btn")) << "an empty tab must not show old goods";
    EXPECT_EQ(text("text_needs_vip"), "This needs VIP level 1.");
}

} // namespace
