// Gacha draws on the local server: each draw is paid for once.

#include <gmock/gmock.h>

#include "OnlineTest.h"
#include "game/data/CReward.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/QuestData.h"
#include "game/data/bean/Player.h"
#include "game/display/Effect/Effect.h"
#include "game/display/GameView.h"
#include "game/display/page/sub/GachaPage.h"
#include "game/logic/GachaLogic.h"
#include "game/logic/ItemLogic.h"

namespace {

using testing::HasSubstr;
using testing::Not;

/// A player with 11 bronze star tickets, 2 silver ones and no golden one. The page shows the gacha for golden tickets.
class Draws : public OnlineTest {
protected:
    Draws()
    {
        login();
        GachaPage::load();
        EXPECT_TRUE(untilShown("gacha"));
        // Drops the requests of the login and of the page, so that a test finds only its own.
        newRequests();
    }

    // These numbers are passed to `GachaLogic` as the kind of gacha.
    static constexpr int bronze = 1, silver = 2, gold = 3;
};

TEST_F(Draws, TenDrawsCostTenStarsAfterALostAnswer)
{
    useLocalFeatures();
    tap("btn_tab_2");
    EXPECT_EQ(text("text_money"), "11");
    // The server carries out the draw, but the game doesn't learn of it. Confirming the "connect"
    // popup repeats the request, which must not be paid for again.
    spoil("game/item/doGacha", "lost");
    tap("btn_gacha_1");
    ASSERT_TRUE(untilShown("connect"));
    tap("btn_ok");
    const auto chest = Effect::getEffect("gacha");
    ASSERT_TRUE(until([&] { return chest->shown(); }));
    Stage::press({640, 360});
    Stage::release({640, 360});
    EXPECT_TRUE(chest->shown()) << "an early tap must not close the animation";
    ASSERT_TRUE(untilShown("gacha_acquire")) << "after the chest has opened";
    // Ten of the 11 tickets pay for the draws, so no star is bought and one ticket is left.
    EXPECT_THAT(newRequests(), HasSubstr("cash=0&count=10"));
    EXPECT_EQ(GachaLogic::getTicketCount(bronze), 1);
    EXPECT_EQ(text("text_money"), "1");
    EXPECT_EQ(text("instGachaEvent.instEvent.instGauge.text_num"), "10/30");
    const auto thirty_draws = std::ranges::find(QuestData::quest_list, 1205, &Quest::qseq);
    ASSERT_NE(thirty_draws, QuestData::quest_list.end());
    // The quest must count ten draws and not twenty, although the request was sent twice.
    EXPECT_EQ((*thirty_draws)->count1, 10);

    const int cash = GameData::player->cash;
    const ItemModel& star = *ItemData::getItemModelByKey("Gacha1");
    tap("btn_more");
    ASSERT_TRUE(untilShown("item_buy"));
    // One ticket is left and ten are needed, which makes nine to buy.
    EXPECT_EQ(text("text_price"), std::to_string(9 * star.sell_value)) << "nine stars are missing";
    backKey();
    // Leaving the offer must not start a draw.
    EXPECT_THAT(newRequests(), Not(HasSubstr("doGacha")));

    tap("btn_gacha_1");
    tap("btn_buy");
    ASSERT_TRUE(untilShown("gacha_acquire"));
    // The last ticket is used together with nine bought stars, so the count ends at 0.
    EXPECT_THAT(newRequests(), HasSubstr("cash=9&count=10"));
    EXPECT_EQ(GachaLogic::getTicketCount(bronze), 0);
    EXPECT_EQ(GameData::player->cash, cash - 9 * ItemData::getPrice(star)) << "at the VIP price";
}

TEST_F(Draws, EventRewardCanBeCollectedOnce)
{
    useLocalFeatures();
    const std::string event = "instGachaEvent.instEvent.";
    tap(event + "btn_reward");
    ASSERT_TRUE(untilShown("simple")) << "the player has no points yet";
    tap("btn_ok");
    // The three draws earn the points for the reward, which the first tap couldn't get.
    for (int i = 0; i < 3; ++i) {
        GachaLogic::gacha(gold, 1, {1, 1000});
        ASSERT_TRUE(untilShown("gacha_acquire"));
        tap("btn_ok");
    }
    // Counted after the draws, so that the difference below is the reward alone.
    const int stars = GachaLogic::getTicketCount(gold);
    spoil("game/item/doGachaEventReward", "lost");
    tap(event + "btn_reward");
    ASSERT_TRUE(untilShown("connect"));
    tap("btn_ok");
    ASSERT_TRUE(untilShown("simple"));
    EXPECT_THAT(text("text_message"), HasSubstr("Golden Star"));
    // The repeated request must bring one star, not two.
    EXPECT_EQ(GachaLogic::getTicketCount(gold), stars + 1);
    tap("btn_ok");
    EXPECT_FALSE(canTap(event + "btn_reward"));
    // The button is closed now, so the request is sent directly. The server must refuse a second
    // reward by itself.
    ItemLogic::doGachaEventReward(GameData::player_gacha->id);
    ASSERT_TRUE(untilShown("simple"));
    EXPECT_EQ(GachaLogic::getTicketCount(gold), stars + 1);
}

TEST_F(Draws, EachKindHasSixPrizes)
{
    for (const int kind : {bronze, silver, gold}) {
        const auto& prizes = GachaLogic::getDisplayGacha(kind).reward_list;
        EXPECT_EQ(prizes.size(), 6u) << kind;
    }
    tap("btn_tab_1");
    tap("btn_close");
    GameView::loadPage("gacha");
    // 2 is the number of silver tickets, so the page has opened at the second tab again and not at
    // the golden one.
    EXPECT_EQ(text("text_money"), "2") << "the tab must stay selected";

    // The empty element ends the event in the game's data. Draws must still be possible, and the
    // reward button must send nothing.
    GameData::updatePlayerGacha(Element::parse("<r/>").root);
    GameView::loadPage("gacha");
    EXPECT_TRUE(canTap("btn_gacha_0"));
    tapUnchecked("instGachaEvent.instEvent.btn_reward");
    EXPECT_THAT(newRequests(), Not(HasSubstr("doGachaEventReward"))) << "no event is running";
}

} // namespace
