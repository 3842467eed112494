// Tests of the medal store and the rankings, with the local server.

#include <gmock/gmock.h>

#include "Hands.h"
#include "OnlineTest.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/PvpData.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/page/sub/BattleRankPage.h"
#include "game/display/page/sub/BattleStorePage.h"
#include "lib/StringUtil.h"

namespace {

class Medals : public OnlineTest {
protected:
    static constexpr int bronze_tab = 2;

    Medals() { login(); }

    /// Opens the store with `medals` bronze medals, and selects `count` pieces of the first goods.
    void selectGoods(int medals, int count)
    {
        set("item.17.count=" + std::to_string(medals));
        start();
        login();
        Page::open<BattleStorePage>();
        tap("btn_tab_" + std::to_string(bronze_tab));
        tap("instPaze_0.instSlot_0.btn_buy");
        for (int i = 1; i < count; ++i) tap("btn_plus");
    }
};

TEST_F(Medals, StoreTakesTheShownPrice)
{
    selectGoods(40, 2);
    const int price = std::stoi(text("text_price")), goods = ItemData::getItemCountByKey("BpPotion");
    EXPECT_GT(price, 0);
    tap("btn_buy");
    waitForCover();
    EXPECT_EQ(ItemData::getItemCountByKey("BronzeMedal"), 40 - price);
    EXPECT_EQ(ItemData::getItemCountByKey("BpPotion"), goods + 2);
    tap("btn_ok");
    EXPECT_EQ(text("text_medal_count"), std::to_string(40 - price) + "/50");
}

TEST_F(Medals, BuyWhatIsOnTheSecondPage)
{
    constexpr int gold = 3;
    const auto product = PvpData::getMarketPvpModelList(gold).at(10);
    writable(product).product = "i18*2";
    Page::open<BattleStorePage>();
    EXPECT_EQ(text("text_page"), "1/2");
    tap("btn_arrow_next");
    seconds(1);
    EXPECT_EQ(text("text_page"), "2/2");
    EXPECT_EQ(text("instPaze_1.instSlot_0.text_name"), "Silver League Medal x 2") << "the picture shows no count";
    EXPECT_FALSE(canTap("instPaze_1.instSlot_9.btn_buy")) << "this page isn't full";
    tap("instPaze_1.instSlot_0.btn_buy");
    EXPECT_EQ(text("text_price"), std::to_string(product->sell_price));

    for (int screen = 0; screen < 2; ++screen) backKey();
    Page::open<BattleStorePage>();
    EXPECT_EQ(text("text_page"), "1/2") << "the store must open on the first page";
}

/// Some goods cost medals that the player wins in battles. These medals aren't an item and have no upper limit.
TEST_F(Medals, MedalsFromBattlesBuyEchoes)
{
    set("player.medal=2436");
    start();
    login();
    Page::open<BattleStorePage>();
    EXPECT_EQ(text("text_own_medals"), "2,436");
    tap("instPaze_0.instSlot_0.btn_buy");
    EXPECT_EQ(text("text_own_cash"), "2,436");
    const int price = std::stoi(text("text_price"));
    tap("btn_plus");
    tap("btn_buy");
    waitForCover();
    EXPECT_EQ(GameData::player->medal, 2436 - 2 * price);
    tap("btn_ok");
    EXPECT_EQ(text("text_own_medals"), StringUtil::commaInt(2436 - 2 * price));
    tap("btn_tab_1");
    EXPECT_FALSE(Hands::find("instOwnMedals")) << "nothing on this tab costs these medals";
}

TEST_F(Medals, ChangedPriceIsNotTaken)
{
    useLocalFeatures();
    selectGoods(40, 1);
    const std::string now = text("text_price");
    for (const auto& row : PvpData::getMarketPvpModelList(1)) writable(row).sell_price = 1;
    backKey();
    for (const char* price : {"1", now.c_str()}) {
        GameView::loadPage("battle_store");
        EXPECT_EQ(text("instPaze_0.instSlot_0.text_price"), price);
        tap("instPaze_0.instSlot_0.btn_buy");
        tap("btn_buy");
        ASSERT_TRUE(untilShown("simple"));
        EXPECT_EQ(ItemData::getItemCountByKey("BronzeMedal") == 40, price != now);
        tap("btn_ok");
        EXPECT_TRUE(until([&] { return text("instPaze_0.instSlot_0.text_price") == now; }))
            << "the store must show the current price";
    }
}

TEST_F(Medals, TooFewMedalsBuyNothing)
{
    selectGoods(1, 1);
    tap("btn_buy");
    waitForCover();
    EXPECT_THAT(text("text_message"), testing::HasSubstr("medals of this league"));
    EXPECT_EQ(ItemData::getItemCountByKey("BronzeMedal"), 1);
    EXPECT_THAT(shown(), testing::Not(testing::Contains("shop_exchange")));
}

TEST_F(Medals, MaximumIsWhatThePlayerCanPay)
{
    selectGoods(40, 1);
    const int price = std::stoi(text("text_price"));
    tap("btn_max");
    EXPECT_EQ(std::stoi(text("text_price")), 40 / price * price);
    backKey();
    tap("instPaze_0.instSlot_0.instSlot");
    EXPECT_THAT(text("text_desc"), testing::HasSubstr("Battle Potion")) << "the goods must have a description";
}

/// Each tab requests its own ranking. The page changes only when the ranking of the tapped tab arrives.
TEST_F(Medals, EachTabOpensItsRanking)
{
    Page::open<BattleRankPage>(1);
    for (int tab = 7; tab >= 0; --tab) {
        tap("btn_tab_" + std::to_string(tab));
        waitForCover();
        EXPECT_EQ(Page::get<BattleRankPage>()->part<Clip>("instTabTitle").frame(), tab + 1);
    }
}

TEST_F(Medals, RankingsFollowTheChosenTab)
{
    Page::open<BattleRankPage>(1);
    waitForCover();
    EXPECT_EQ(text("instPaze_0.instSlot_0.text_0"), "1");
    const std::string best = text("instPaze_0.instSlot_0.text_1");
    tap("btn_tab_6");
    waitForCover();
    const std::string guild = text("instPaze_0.instSlot_0.text_1");
    EXPECT_NE(guild, best) << "this tab must show guilds";

    const std::string about = text("text_desc_tab");
    spoil("game/dungeon/RankList", "answer", 1, "<r><message type='2'>invalid_access</message></r>");
    tap("btn_tab_3");
    EXPECT_EQ(text("instPaze_0.instSlot_0.text_1"), guild) << "the ranking must stay until the next one arrives";
    ASSERT_TRUE(untilShown("simple"));
    tap("btn_ok");
    EXPECT_EQ(text("instPaze_0.instSlot_0.text_1"), guild) << "the ranking must stay after a refusal";
    EXPECT_EQ(text("text_desc_tab"), about);
}

TEST_F(Medals, RankingsAgreeWithThePlayersOwnRow)
{
    set("player.ladder=9999"); // new points, which the client doesn't know yet
    Page::open<BattleRankPage>(1);
    waitForCover();
    EXPECT_EQ(text("instPaze_0.instSlot_0.text_4"), "9,999");
    EXPECT_EQ(text("instMySlot.text_0"), "1");
}

} // namespace
