// Servers without the extra features of the local server. Even if their answers lack something, the client must show
// the true state.

#include <gmock/gmock.h>

#include "Hands.h"
#include "OnlineTest.h"
#include "game/control/GameVarControl.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/PvpData.h"
#include "game/data/bean/Item.h"
#include "game/data/bean/Player.h"
#include "game/data/model/ItemModel.h"
#include "game/display/GameView.h"
#include "game/display/page/sub/GachaPage.h"
#include "game/logic/ChatLogic.h"
#include "game/logic/DungeonLogic.h"
#include "game/logic/EventLogic.h"
#include "game/logic/GachaLogic.h"
#include "game/logic/GuildWarLogic.h"
#include "game/logic/HeroLogic.h"
#include "game/logic/ItemLogic.h"
#include "game/logic/PvpLogic.h"
#include "game/logic/RaidLogic.h"
#include "game/logic/TownLogic.h"

namespace {

// Runs a logged-in client against the local server while spoil() makes chosen requests fail, loses
// their answers or replaces them, then checks that the screen and the game data still tell the
// truth. Tests change the server's state with set() and look at the traffic with newRequests(). A
// fault has to be arranged before the action that meets it, and older requests have to be fetched
// away before new ones are examined. The first test spoils nothing.
class ProtocolOnly : public OnlineTest {
protected:
    ProtocolOnly() { login(); }
};

TEST_F(ProtocolOnly, GoldSpentOnTheTaxesRestIsSubtracted)
{
    const auto hourglass = ItemData::getItemByKey("Accelerate");
    set("item." + std::to_string(hourglass->item_id) + ".count=0");
    // The line above empties the stock on the server, and this one empties the client's own copy.
    // Both must agree that no hourglass is left, so that the rest has to be paid for with gold.
    hourglass->count = 0;
    const int gold = GameData::player->cash;
    GameView::loadPage("tax");
    for (int i = 0; i < 2; ++i) {
        tap("instUITax_0.btn_dotax");
        waitForCover();
        tap("plate");
    }
    tap("btn_remove_cooltime.btn");
    // The price is read from the screen before the purchase, so the test holds for whatever price
    // is shown: with 500 gold and a price of 20, 480 must remain.
    const int price = std::stoi(text("text_price_apply_discount"));
    tap("btn_buy");
    waitForCover();
    EXPECT_EQ(GameData::player->cash, gold - price);
}

/// Each action is tried with two faults. With "status", the server doesn't carry out the action. With "lost", the
/// server carries out the action, but the answer is lost. If the client then sent the action again, the server would
/// carry it out twice.
TEST_F(ProtocolOnly, LostAnswersCostNothing)
{
    // The defaults keep the rows short. The row for hero/doFire gives only a path and an action,
    // so it expects the screen "simple" without a list of gains.
    const struct {
        const char* path;
        std::function<void()> act;
        const char* screen = "simple"; ///< the screen that opens after the action
        bool lists_gains = false;      ///< whether this screen also lists what the player has received
    } deeds[] = {
        {"item/doBuy", [] { ItemLogic::buy(1, 1, ItemData::getModel(1)->sell_value); }, "simple", true},
        {"item/doPackage", [] { ItemLogic::openPackage(31); }, "simple", true},
        {"item/doSell", [] { ItemLogic::sell(1, 1); }, "simple", true},
        {"town/doNormalTax", TownLogic::doNormalTax, "simple", true},
        {"hero/pub/doHire", [] { HeroLogic::hire(1); }, "simple", true},
        {"hero/pub/doRareSummon", [] { HeroLogic::recruitRecruit3Check(); }, "frame"}, // the temple shows new heroes
        {"hero/pub/doRareSummon", HeroLogic::recruitFriend, "frame"},
        {"hero/train/doTrain", [] { HeroLogic::train(111, 1); }, "volatile_b"},
        {"hero/doFire", [] { HeroLogic::fire(403); }},
        {"dungeon/doDungeonBattle", [] { DungeonLogic::dungeonBattle(1); }, "simple", true},
        {"pvp/ranking/doBattle", [] { PvpLogic::rankingBattle(PvpData::ranking_player_list.front()->id, {}); },
         "simple", true},
        {"raid/doBattle", [] { RaidLogic::onRaidBattle({}); }, "simple", true},
        {"item/doGacha", [] { GachaLogic::gacha(1, 1, {}); }, "gacha"},
    };
    set("raid.phase=boss");
    // The row for pvp/ranking/doBattle takes the first entry of ranking_player_list, and front()
    // on an empty list is undefined. The list must therefore be loaded before the loop.
    PvpLogic::getBattleList();
    waitForCover();
    for (const auto& [path, act, screen, lists_gains] : deeds)
        for (const std::string failure : {"lost", "status"}) {
            SCOPED_TRACE(path + (": " + failure));
            spoil(std::string("game/") + path, failure);
            // Drops the requests made so far, so that the search below sees only those from this
            // action and from the tap on btn_ok.
            newRequests();
            act();
            ASSERT_TRUE(untilShown("connect"));
            tap("btn_ok");
            waitForCover();
            if (failure == "lost") {
                ASSERT_THAT(shown(), testing::Contains(screen));
                if (lists_gains) EXPECT_TRUE(canTap("instWon.instSlotBundle"));
            }
            const std::string requests = newRequests();
            // A path that occurs once has the same first and last position. After "lost" that must
            // be so, because the server has already acted. After "status" the positions must
            // differ, because the action has to be sent a second time.
            EXPECT_EQ(requests.find(path) == requests.rfind(path), failure == "lost") << requests;
            expectSameAsServer(path);
            seconds(3); // until the toasts have faded and the gacha's chest is open
            // What is shown can include pages as well as popups, so chkPopupDup picks the keys to
            // unload. A popup left open could satisfy the next round's wait too early.
            for (const std::string& key : shown())
                if (GameView::chkPopupDup(key)) GameView::unloadPopupByKey(key);
            // Training and raiding start a waiting time. Without this reset, the second fault
            // would meet a hero or a raid that isn't ready.
            for (const char* rest : {"player_hero.trainup_remain=0", "raid_player.delayup_remain=0"}) set(rest);
        }
}

TEST_F(ProtocolOnly, FreeListOfOpponentsStaysFreeAfterALostAnswer)
{
    GameVarControl::save("arena_welcome", true);
    GameView::loadPage("battle_arena");
    waitForCover();
    // Both values are taken once, before the loop, so each round is compared with the first list
    // and the first amount of gold.
    const int gold = GameData::player->cash, opponent = PvpData::ranking_player_list.front()->id;
    for (const char* failure : {"lost", "status"}) {
        spoil("game/pvp/ranking/RefreshList", failure);
        tap("btn_refresh");
        waitForCover();
        // Unlike in the test above, no message is confirmed here. The client must get the new list
        // by itself and leave the arena in front.
        EXPECT_EQ(shown().back(), "battle_arena") << failure;
        EXPECT_NE(PvpData::ranking_player_list.front()->id, opponent) << failure;
        expectSameAsServer(failure);
        EXPECT_EQ(GameData::player->cash, gold) << failure;
    }
}

TEST_F(ProtocolOnly, EndedDrawEventOffersNoReward)
{
    GachaPage::load();
    ASSERT_TRUE(untilShown("gacha"));
    ASSERT_TRUE(canTap("instGachaEvent.instEvent.btn_reward"));
    // The answer is valid but contains no reward. The client must say so and take the button away,
    // instead of offering it again.
    spoil("game/item/doGachaEventReward", "answer", 1, "<r><player/></r>");
    tap("instGachaEvent.instEvent.btn_reward");
    ASSERT_TRUE(untilShown("simple"));
    tap("btn_ok");
    EXPECT_FALSE(canTap("instGachaEvent.instEvent.btn_reward"));
}

TEST_F(ProtocolOnly, RewardCanBeOnlySilver)
{
    const std::pair<const char*, std::function<void()>> rewards[] = {
        {"pvp/ranking/doGetLeagueReward", PvpLogic::getLeagueReward},
        {"raid/doGetReward", [] { RaidLogic::getRaidReward(1); }},
        {"event/doGetReward", [] { EventLogic::getEventReward(1); }},
        {"cq/getCqReward", GuildWarLogic::getCqReward},
        {"item/doPackage", [] { ItemLogic::openPackage(1); }},
    };
    for (const auto& [path, claim] : rewards) {
        SCOPED_TRACE(path);
        // The same answer serves all five requests: 500 silver, and no item or hero beside it. The
        // window must still open and show the silver in its first slot.
        spoil(std::string("game/") + path, "answer", 1, "<r><player/><rewarded><gold>500</gold></rewarded></r>");
        claim();
        ASSERT_TRUE(untilShown("package_item"));
        EXPECT_TRUE(Hands::find("instSlotBundle.instSlot_0.instRewardRsc"));
        // Closes the window, otherwise the next round's untilShown would find this one.
        backKey();
    }
}

TEST_F(ProtocolOnly, DungeonShowsRanksThatComeWithoutThePlayer)
{
    GameView::loadPage("battle_dungeon");
    waitForCover();
    while (canTap("btn_next") || shown().back() == "levelup_dialog") tap(Point{640, 600});
    // The rank stands directly under the root, and there is no player element. The list has one
    // entry instead of three, and its rank 1 belongs in text_name_0, which counts from zero.
    spoil("game/dungeon/DungeonMain", "answer", 1,
          "<r><rank>7</rank><top3_rank_list><battle_player><rank>1</rank><name>Wren</name></battle_player>"
          "</top3_rank_list></r>");
    DungeonLogic::reqDungeonMain();
    waitForCover();
    EXPECT_THAT(text("text_rank"), testing::HasSubstr("7"));
    EXPECT_EQ(text("text_name_0"), "Wren");
}

/// The chat keeps the newest lines. If the server sends older lines again, in any order, they must not return.
TEST_F(ProtocolOnly, OldChatLinesDontReturn)
{
    std::string lines;
    // Makes 40 lines with the ids 2,000,000,040 down to 2,000,000,001, which still fit into an
    // int. The newest comes first, so the client can't rely on the order of arrival.
    for (int id = 2'000'000'040; id > 2'000'000'000; --id)
        lines += "<chat_log><id>" + std::to_string(id) + "</id><name>Wren</name><msg>line " + std::to_string(id) +
                 "</msg></chat_log>";
    // The high count lets later chat requests get the same lines again.
    spoil("chat", "answer", 99, "<r><chat_log_list>" + lines + "</chat_log_list></r>");
    const auto shown = [] { return ChatLogic::getLogList("", 100); };
    // Of the 40 lines, 33 stay. As the newest are kept, the seven with the lowest ids, ending in
    // 001 to 007, drop out.
    ASSERT_TRUE(until([&] { return shown().size() == 33; }));
    const auto before = shown();
    newRequests();
    ASSERT_TRUE(untilAsked("chat?"));
    waitForCover();
    // The repeated answer contains the seven dropped lines again. Comparing the whole list would
    // also reveal duplicates or a changed order.
    EXPECT_EQ(shown(), before);
}

} // namespace
