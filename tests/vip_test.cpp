/*
 * Checks the VIP page together with a server: rewards, progress, the promises in its texts and
 * purchases. The fixture logs in and opens the page, and the tests then tap, call the logic
 * directly or change the player and open the page again. They rely on a player who starts at VIP
 * 2: one step to the right shows VIP 3, one to the left shows page 1/10.
 */
#include <regex>

#include <gmock/gmock.h>

#include "Hands.h"
#include "OnlineTest.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/bean/Player.h"
#include "game/data/model/PlayerModels.h"
#include "game/display/GameView.h"
#include "game/logic/IapLogic.h"
#include "game/logic/VipLogic.h"

namespace {

class Vip : public OnlineTest {
protected:
    Vip()
    {
        login();
        open();
    }

    // Also called in the middle of a test, to have the page built again from changed player data.
    static void open()
    {
        GameView::loadPage("vip");
        EXPECT_TRUE(untilShown("vip"));
    }
};

/// The reward for a VIP level is given once, and the daily reward once a day. Both are given only for the player's
/// current level.
TEST_F(Vip, RewardsAreGivenOnce)
{
    struct {
        const char *button, *item, *state;
        int count;
    } const rewards[] = {{"btn_reach", "Accelerate", "text_reach_reward", 4},
                         {"btn_dialy", "ApPotion", "text_daily_reward", 2}};
    for (const auto& it : rewards) {
        const int before = ItemData::getItemCountByKey(it.item);
        EXPECT_EQ(text(it.state), "Ready");
        tap(it.button);
        ASSERT_TRUE(untilShown("package_item"));
        EXPECT_EQ(ItemData::getItemCountByKey(it.item), before + it.count);
        backKey();
        EXPECT_EQ(text(it.state), "Collected");
        EXPECT_FALSE(canTap(it.button));
    }
    // These calls go around the locked buttons, so the refusal must come from behind the page: the
    // rewards of level 2 and of this day are taken, and level 3 isn't reached.
    VipLogic::doGetReachVipReward(2);
    VipLogic::doGetReachVipReward(3);
    VipLogic::doGetDailyVipReward();
    // The answers must have arrived before the test looks for popups that shouldn't be there.
    waitForCover();
    EXPECT_THAT(shown(), testing::Not(testing::Contains("package_item")));
    EXPECT_THAT(shown(), testing::Not(testing::Contains("simple"))) << "refusals are silent";

    tap("btn_right");
    EXPECT_EQ(text("text_vip_level"), "VIP 3");
    for (const auto& it : rewards) {
        EXPECT_EQ(text(it.state), "Not yet");
        EXPECT_FALSE(canTap(it.button));
    }
    // Two steps lead from VIP 3 to VIP 1, a level that the player has passed.
    for (int page = 0; page < 2; ++page) tap("btn_left");
    EXPECT_EQ(text("text_daily_reward"), "") << "this level's daily reward will never come again";
}

TEST_F(Vip, TooltipStaysOpenDuringUpdates)
{
    tap("insReachRewardSLot.instSlot_0");
    ASSERT_TRUE(Hands::find("text_desc"));
    receive("");
    EXPECT_TRUE(Hands::find("text_desc"));
}

TEST_F(Vip, ProgressToTheNextLevelIsShown)
{
    // The gauge counts within the level. VIP 2 with 420 points shows 120/400, so this level begins
    // at 300 and ends at 700, and 280 are left. Level 0 shares page 1 with level 1, and 14 is
    // shown like 10, the highest level.
    struct {
        int level, exp;
        const char *page, *gauge, *next;
    } const ways[] = {{0, 40, "1/10", "40/100", "60 more to VIP 1"},
                      {2, 420, "2/10", "120/400", "280 more to VIP 3"},
                      {10, 60000, "10/10", "20,000/20,000", "You have the highest level: VIP 10."},
                      {14, 60000, "10/10", "20,000/20,000", "You have the highest level: VIP 10."}};
    for (const auto& it : ways) {
        GameData::player->vip = it.level;
        GameData::player->vip_exp = it.exp;
        open();
        EXPECT_EQ(text("text_page"), it.page);
        EXPECT_EQ(text("text_gauge"), it.gauge);
        EXPECT_EQ(text("text_desc2"), it.next);
        EXPECT_EQ(canTap("btn_left"), it.level > 1);
        EXPECT_EQ(canTap("btn_right"), it.level < 10);
    }
}

/// Each hero can be owned only once, so no level may promise more heroes than the game has.
TEST_F(Vip, NoLevelPromisesMoreHeroesThanThereAre)
{
    const std::regex number(R"((\d+) heroes)");
    // getVip gives null after the last level, which ends the loop.
    for (int level = 0; const auto vip = GameData::getVip(level); ++level)
        for (const std::string& promise : {vip->benefit_text, vip->hero_view_msg, vip->train_view_msg})
            for (std::sregex_iterator heroes(promise.begin(), promise.end(), number), end; heroes != end; ++heroes)
                EXPECT_LE(std::stoul((*heroes)[1]), HeroData::getHeroModelList().size()) << promise;
}

/// Gold that is bought counts as VIP experience. The page shows the new level immediately.
TEST_F(Vip, PurchasesRaiseTheLevel)
{
    // Leaves the player's own level first, so that page 3/10 proves that the purchase turned the
    // page.
    tap("btn_left");
    EXPECT_EQ(text("text_page"), "1/10");
    IapLogic::purchase(IapLogic::iap_map.at("cash1050"));
    EXPECT_TRUE(until([] { return text("text_page") == "3/10"; }));
    EXPECT_EQ(text("text_own_level"), "3");
    EXPECT_THAT(text("text_benefit"), testing::HasSubstr("Room for " + std::to_string(GameData::getVip()->inven_max)));
}

} // namespace
