/*
 * Tests of the tax page, run with the local server. Each test starts on the loaded page, taps its
 * buttons or feeds it server data, and compares the displayed texts with the values in `GameData`.
 * Answers arrive later than the tap that asks for them, so the tests wait with `until`,
 * `untilShown` or `waitForCover` before they check a result. `receive` hands data to the client
 * directly, while `spoil` replaces or breaks the server's next answer and so must come before the
 * action that sends the request.
 */
#include <gmock/gmock.h>

#include "Calendar.h"
#include "Hands.h"
#include "OnlineTest.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/popup/main/VolatileBPopup.h"
#include "game/logic/TownLogic.h"
#include "lib/StringUtil.h"
#include "lib/Xml.h"
#include "platform/TimeUtil.h"

namespace {

using testing::Contains;
using testing::Not;

class Taxes : public OnlineTest {
protected:
    // The counter shows the collections that are left, so tests begin with four of five. The wait
    // keeps them from tapping before the taxes have arrived.
    Taxes()
    {
        login();
        GameView::loadPage("tax");
        EXPECT_TRUE(until([] { return text("instUITax_0.text_count") == "4/5"; }));
    }
};

TEST_F(Taxes, TwoCollectionsNeedARest)
{
    const int at_first = GameData::player->gold;
    for (const char* left : {"3/5", "2/5"}) {
        // Read anew in each round, because the plate shows the gain of one collection and not the
        // sum of both.
        const int before = GameData::player->gold;
        tap("instUITax_0.btn_dotax");
        EXPECT_TRUE(until([&] { return text("instUITax_0.text_count") == left; }));
        EXPECT_EQ(text("plate.text_coin_tax"), "+" + StringUtil::commaInt(GameData::player->gold - before));
        EXPECT_EQ(text("text_money_silver"), StringUtil::commaInt(GameData::player->gold));
        tap("plate");
    }
    // Only a lower bound, since a collection can bring more than the base amount.
    EXPECT_GE(GameData::player->gold, at_first + 2 * GameData::player_tax->base_tax_gold);
    EXPECT_FALSE(canTap("instUITax_0.btn_dotax"));

    tap("btn_remove_cooltime.btn");
    EXPECT_TRUE(until([] { return canTap("instUITax_0.btn_dotax"); }));
    EXPECT_FALSE(canTap("btn_remove_cooltime.btn"));
    EXPECT_EQ(text("btn_remove_cooltime.text_remain_time"), "00:00:00");
}

TEST_F(Taxes, NewAmountReplacesTheEarlierOne)
{
    // The order covers both changes, from normal to great and back. Exactly one of the two
    // messages may exist after each update.
    for (const bool great : {false, true, false}) {
        TownLogic::tax_collected.update(great, 100);
        for (const auto& [message, is_great] : {std::pair{"instDxTaxNormal", false}, {"instDxTaxGreate", true}})
            EXPECT_EQ(Hands::find(message) != nullptr, great == is_great) << message;
    }
}

/// The server refuses to tell the taxes, so the page doesn't know whether the collectors rest.
TEST_F(Taxes, UnknownRestCostsNoHourglass)
{
    // The fixture has already loaded the taxes, so the game must start again to reach the page
    // without them.
    start();
    login();
    spoil("game/town/TaxInfo", "answer", 1, "<r><message type='2'>invalid_access</message></r>");
    GameView::loadPage("tax");
    ASSERT_TRUE(untilShown("simple"));
    tap("btn_ok");
    EXPECT_FALSE(canTap("btn_remove_cooltime.btn"));
}

TEST_F(Taxes, MissingSealCostsGold)
{
    // Read before the first collection, so the last check also proves that this one cost nothing.
    const int before = GameData::player->cash;
    tap("instUITax_1.btn_dotax");
    EXPECT_TRUE(until([] { return text("instUITax_1.text_count") == "1/2"; }));
    EXPECT_EQ(text("instUITax_1.text_coin_tax"), "0");
    VolatileBPopup::load("Done");
    EXPECT_THAT(shown(), Not(Contains("volatile_b"))) << "the toast would cover the sum";
    tap("plate");
    EXPECT_TRUE(untilShown("volatile_b"));

    tap("instUITax_1.btn_dotax");
    // The price must be read while the dialog is open, before the purchase.
    const int price = std::stoi(text("text_price_apply_discount"));
    EXPECT_GT(price, 0);
    tap("btn_buy");
    EXPECT_TRUE(until([] { return text("instUITax_1.text_count") == "0/2"; }));
    EXPECT_EQ(GameData::player->cash, before - price);
}

/// A page doesn't change while the player holds the mouse button or a finger down. A covered page is updated when it is
/// visible again.
TEST_F(Taxes, PageUpdatesWhenItIsVisibleAndNotPressed)
{
    // Sets the gold to this amount; it doesn't add to it.
    const auto earn = [](const char* gold) { receive("<player><gold>" + std::string(gold) + "</gold></player>"); };
    earn("100");
    EXPECT_EQ(text("text_money_silver"), "100");
    seconds(0.5);
    Stage::press({640, 700});
    earn("200");
    EXPECT_EQ(text("text_money_silver"), "100");
    Stage::release({640, 700});
    seconds(0.1);
    EXPECT_EQ(text("text_money_silver"), "200");

    GameView::loadPage("cq_main"); // covers the whole screen
    earn("300");
    seconds(0.1);
    GameView::removePageLevel(6);
    // No time passes after the covering page is removed, so the new amount must be there at once.
    EXPECT_EQ(text("text_money_silver"), "300");
}

/// The player can collect taxes during the cooldown, too, if at most 30 minutes of it remain.
TEST_F(Taxes, CanBeCollectedUnlessTheWaitIsTooLong)
{
    const auto tax = [](const std::string& fields) { receive("<player_tax>" + fields + "</player_tax>"); };
    // 1802 seconds are 2 more than 30 minutes. After 2.5 seconds, 1799.5 remain and the button
    // works.
    tax("<normal_max>5</normal_max><normal_remain>1802</normal_remain>");
    EXPECT_FALSE(canTap("instUITax_0.btn_dotax"));
    seconds(2.5);
    EXPECT_TRUE(canTap("instUITax_0.btn_dotax"));
    // No rest remains here, but 5 - 6 = -1 collections are left, which must count as none.
    tax("<normal_max>5</normal_max><normal_use>6</normal_use><normal_remain>-1</normal_remain>");
    EXPECT_FALSE(canTap("instUITax_0.btn_dotax"));

    // 1 is closed although it isn't zero, and 7 is open as well as 2, so neither a test for zero
    // nor one for a single value would do.
    struct {
        const char* enable;
        bool open;
    } const market[] = {{"2", true}, {"7", true}, {"1", false}, {"0", false}};
    for (const auto& [enable, open] : market) {
        tax("<special_enable>" + std::string(enable) + "</special_enable>");
        EXPECT_EQ(canTap("instUITax_2.btn_dotax"), open) << enable;
    }
}

TEST_F(Taxes, MarketOpensAndClosesWhileThePageIsShown)
{
    // The market opens in 3 seconds in the first round and closes in 3 seconds in the second.
    // Waiting 5 seconds passes either moment, and the client must then send a request by itself.
    for (const auto& [start, end] : {std::pair{3, 999}, {-999, 3}}) {
        const double now = TimeUtil::currTime() / 1000; // a busy machine takes seconds for each turn
        receive("<player_tax><special_start_date>" + std::to_string(now + start) +
                "</special_start_date><special_end_date>" + std::to_string(now + end) +
                "</special_end_date></player_tax>");
        // Drops the requests made so far, so that an earlier one can't satisfy the check below.
        newRequests();
        seconds(5);
        waitForCover();
        EXPECT_NE(newRequests().find("TimerReset"), std::string::npos) << start;
    }

    ask("clock", std::to_string(Calendar::at(13))); // during the market's hours
    GameView::loadPage("tax");
    EXPECT_TRUE(until([] { return canTap("instUITax_2.btn_dotax"); }));
    const int before = GameData::player->gold;
    // The server doesn't carry out the first attempt, so only the repeated one may pay. With a
    // base of 100, the gold must rise by exactly 300, not 600.
    spoil("game/town/doSpecialTax", "status");
    tap("instUITax_2.btn_dotax");
    ASSERT_TRUE(untilShown("connect"));
    tap("btn_ok"); // tries again
    waitForCover();
    EXPECT_EQ(GameData::player->gold, before + 3 * GameData::player_tax->base_tax_gold);
    EXPECT_EQ(text("plate.text_coin_tax"), "+" + StringUtil::commaInt(GameData::player->gold - before));
    tap("plate");
    EXPECT_FALSE(canTap("instUITax_2.btn_dotax")) << "once a day";
}

} // namespace
