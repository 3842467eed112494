// Tests purchases from the local store. Each purchase is credited once, and the player is thanked once, even if answers
// are lost or the client is restarted.

#include <gmock/gmock.h>

#include "Actions.h"
#include "Files.h"
#include "OnlineTest.h"
#include "Tables.h"
#include "game/common/InterDevice.h"
#include "game/data/GameData.h"
#include "game/data/PlayerData.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/page/Page.h"
#include "game/display/popup/main/MovePaymentPopup.h"
#include "game/display/popup/main/PremiumPopupNew.h"
#include "game/display/wordsOn.h"
#include "game/logic/CashLogic.h"
#include "game/logic/IapLogic.h"
#include "game/logic/PlayerLogic.h"
#include "platform/Billing.h"
#include "platform/Http.h"

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {

class Purchases : public OnlineTest {
protected:
    Purchases() { login(); }

    static int gold() { return GameData::player->cash; }
    static IapLogic::Product pack(const std::string& key = "cash300") { return IapLogic::iap_map.at(key); }

    static void untilQuiet()
    {
        EXPECT_TRUE(until([] { return !Http::active(); }));
    }

    /// Confirms all messages, and connects again at the title, until the treasurer thanks the player.
    void untilThanked()
    {
        const auto canGoOn = [] {
            return shown().back() == "levelup_dialog" || canTap("btn_ok") || canTap("btn_connect");
        };
        while (until(canGoOn) && shown().back() != "levelup_dialog") tap(canTap("btn_ok") ? "btn_ok" : "btn_connect");
    }

    /// Expects exactly one message in which the treasurer thanks the player for buying `amount` gold.
    void hearThanks(const std::string& amount)
    {
        ASSERT_TRUE(untilShown("levelup_dialog"));
        EXPECT_THAT(text("text_single"), HasSubstr(amount + " gold"));
        waitForCover();
        tap(Point{640, 600});
        EXPECT_THAT(shown(), Not(Contains("levelup_dialog"))) << "the thanks must appear only once";
    }
};

/// During a purchase, a request fails or its answer is lost. Then the client is killed and restarted.
TEST_F(Purchases, AreCreditedAndReportedOnceAfterACrash)
{
    struct {
        const char *path, *failure, *waits_at;
        bool is_told_before;
    } const moments[] = {{"game/iap/doIap", "status", "connect", false},
                         {"game/iap/doIap", "lost", "connect", false},
                         {"store/consume", "status", "levelup_dialog", true}};
    for (const auto& it : moments) {
        SCOPED_TRACE(std::string(it.path) + " " + it.failure);
        const int before = gold();
        spoil(it.path, it.failure);
        IapLogic::purchase(pack());
        ASSERT_TRUE(untilShown(it.waits_at));
        if (it.is_told_before) hearThanks("300");
        start();
        if (!it.is_told_before) spoil("store/owned", "status"); // the store can't report the purchase
        login();
        if (!it.is_told_before) {
            hearThanks("300");
            start(); // the store's list of purchases, which failed to load before, now arrives
            login();
        }
        untilQuiet();
        EXPECT_EQ(gold(), before + 300);
        EXPECT_THAT(shown(), Not(Contains("levelup_dialog")));
        EXPECT_EQ(PlayerData::player_cash_event ? PlayerData::player_cash_event->get_reward1 : 0, 0);
    }
}

TEST_F(Purchases, LostAnswersCostNothing)
{
    const int before = gold();
    spoil("store/buy", "lost"); // the store's answer to the purchase is lost
    IapLogic::purchase(pack());
    hearThanks("300");
    seconds(3);
    EXPECT_THAT(shown(), Not(Contains("simple"))) << "the player has the gold, so nothing has failed";
    untilQuiet();

    spoil("game/iap/doIap", "lost"); // the game server credits the gold, but its answer is lost
    IapLogic::purchase(pack());
    ASSERT_TRUE(untilShown("connect"));
    PlayerLogic::reqPlayerInfo(); // simulates the end of a countdown, which causes this request
    ASSERT_TRUE(until([&] { return gold() == before + 600; }));
    tap("btn_ok");
    hearThanks("300");
    untilQuiet();
    EXPECT_EQ(gold(), before + 600);

    spoil("store/consume", "held");
    newRequests();
    Billing::consume("x");
    Billing::purchase(pack()->code);
    EXPECT_THAT(newRequests(), Not(HasSubstr("store/buy")))
        << "the new purchase would be consumed without being credited";
    spoil("store/consume", "held", 0);
    EXPECT_TRUE(untilAsked("store/buy")) << "it must follow";
}

/// The session is renewed while the store doesn't answer. The shop must go on showing the store's prices.
TEST_F(Purchases, PricesStayWhenTheSessionIsRenewed)
{
    untilQuiet();
    const std::string price = IapLogic::priceOf(*pack());
    newRequests();
    spoil("store/prices", "status");
    spoil("game/player/PlayerInfo", "answer", 1, session_expired);
    PlayerLogic::reqPlayerInfo();
    untilQuiet();
    EXPECT_THAT(newRequests(), HasSubstr("store/prices"));
    EXPECT_EQ(IapLogic::priceOf(*pack()), price);
}

/// The session may expire during a payment, and the new login may fail, too. The gold must be credited once.
TEST_F(Purchases, SurviveAnExpiredSession)
{
    struct Fault {
        const char *path, *kind;
        int times = 1;
    };
    const std::vector<Fault> moments[] = {{{"iap/doIap", "answer"}},
                                          {{"iap/doIap", "answer"}, {"auth/DeviceLogin", "status"}},
                                          {{"iap/doIap", "answer"}, {"auth/UserLogin", "status"}},
                                          {{"iap/doIap", "answer", 2}}, // the session expires twice: the title appears
                                          {{"iap/doIap", "answer"}, {"auth/UserLogin", "answer"}}};
    for (const auto& faults : moments) {
        SCOPED_TRACE(std::to_string(&faults - moments));
        const int before = gold() - 100; // the player has spent gold on another device
        set("player.cash=" + std::to_string(before));
        for (const auto& [path, kind, times] : faults) spoil(std::string("game/") + path, kind, times, session_expired);
        IapLogic::purchase(pack());
        untilThanked();
        hearThanks("300");
        untilQuiet();
        EXPECT_EQ(gold(), before + 300);
    }
    // Now the server credits a purchase, but the answer is lost.
    spoil("game/iap/doIap", "lost");
    IapLogic::purchase(pack());
    ASSERT_TRUE(untilShown("connect"));
    spoil("game/iap/doIap", "answer", 2, session_expired);
    untilThanked();
    hearThanks("300");
    untilQuiet();

    start();
    login();
    EXPECT_THAT(shown(), Not(Contains("levelup_dialog"))) << "everything was reported before";
}

/// The player buys gold on one server, but the answer is lost. The message about the purchase must appear after the
/// next login to this server, not after a login to another server.
TEST_F(Purchases, AreReportedOnTheirServerOnly)
{
    spoil("game/iap/doIap", "lost");
    IapLogic::purchase(pack());
    ASSERT_TRUE(untilShown("connect"));
    for (const char* server : {"row_1", "row_0"}) {
        start();
        spoil("store/owned", "status");
        ASSERT_TRUE(until([] { return canTap("instMyServer.btn_server_select"); }));
        tap("instMyServer.btn_server_select");
        tap(server + std::string(".btn_connect"));
        ASSERT_TRUE(untilShown("frame"));
        waitForCover();
        if (server == std::string("row_1")) EXPECT_THAT(shown(), Not(Contains("levelup_dialog")));
    }
    hearThanks("300");
}

/// The game server's answer names only the product. This must be enough to consume the purchase. Otherwise, the store
/// would never sell the product again. The client must also load the player's gold.
TEST_F(Purchases, ShortestValidAnswerIsEnough)
{
    const int before = gold();
    spoil("game/iap/doIap", "answer", 1, "<r><data>" + pack()->code + "</data></r>");
    set("player.cash=" + std::to_string(before + 300));
    newRequests();
    IapLogic::purchase(pack());
    hearThanks("300");
    untilQuiet();
    EXPECT_EQ(gold(), before + 300);
    EXPECT_THAT(newRequests(),
                testing::AllOf(HasSubstr("&extra_data="), HasSubstr("store/consume?product=" + pack()->code)));

    spoil("game/iap/doIap", "answer", 1, "<r><data>" + pack()->code + "</data></r>");
    spoil("game/player/PlayerInfo", "answer", 2, "<r><message type='2'>invalid_access</message></r>");
    IapLogic::purchase(pack());
    waitForCover();
    untilQuiet();
    // After the first purchase, the client couldn't load the player's gold. A second purchase must still be possible.
    IapLogic::purchase(pack());
    hearThanks("300");
}

TEST_F(Purchases, EveryAnswerOfTheStoreEndsTheLoadingCover)
{
    struct {
        const char *answer, *told;
    } const answers[] = {{R"({"code": "-1005"})", "cancelled"},
                         {R"({"code": "7"})",
                          "did not go through. If the store has taken money, the gold still comes by "
                          "itself. (7)"},
                         {R"({"code": "0"})", nullptr},
                         {"?", "(3)"}};
    const int before = gold();
    for (const auto& [answer, told] : answers) {
        spoil("store/buy", "answer", 1, answer);
        IapLogic::purchase(pack());
        waitForCover();
        if (told) {
            EXPECT_THAT(text("text_message"), HasSubstr(told));
            tap("btn_ok");
        }
        EXPECT_THAT(shown(), Not(Contains("simple"))) << answer;
    }
    untilQuiet();
    EXPECT_EQ(gold(), before);
}

/// If the store doesn't answer, the player can go on. The purchase is credited when the answer arrives.
TEST_F(Purchases, SilentStoreDoesntBlockThePlayer)
{
    const int before = gold();
    InterDevice::call_purchase.unregisterAll();
    IapLogic::purchase(pack());
    seconds(59);
    EXPECT_GT(GameView::getLoadingCount(), 0);
    ASSERT_TRUE(untilShown("simple"));
    waitForCover();
    EXPECT_THAT(text("text_message"), HasSubstr("has not answered yet"));
    tap("btn_ok");
    Billing::purchase(pack()->code);
    hearThanks("300");
    EXPECT_EQ(gold(), before + 300);
    EXPECT_EQ(GameView::getLoadingCount(), 0);
}

/// The server credits two purchases late. The player must see a message about each, one after the other.
TEST_F(Purchases, AreReportedOneByOne)
{
    const int before = gold();
    for (const char* key : {"cash300", "premium1"}) {
        spoil("game/iap/doIap", "answer", 1, "<r><player/><message type='2'>invalid_access</message></r>");
        IapLogic::purchase(pack(key));
        ASSERT_TRUE(untilShown("simple"));
        EXPECT_THAT(text("text_message"), testing::AllOf(HasSubstr("can't be done now"), HasSubstr("comes by itself")));
        tap("btn_ok");
    }
    EXPECT_EQ(gold(), before);
    IapLogic::checkConsume();
    ASSERT_TRUE(until([&] { return gold() == before + 500; }));
    waitForCover();
    EXPECT_THAT(text("text_single"), HasSubstr("300 gold"));
    tap(Point{640, 600});
    EXPECT_THAT(text("text_single"), HasSubstr("200 gold"));
    EXPECT_EQ(GameData::player->premium, 29);
    start(); // restarts the client while the message about the 200 gold is still open
    login();
    hearThanks("200");
    start();
    login();
    EXPECT_THAT(shown(), Not(Contains("levelup_dialog")));
}

/// The prices and amounts have changed since the client loaded them. The treasury must show the store's current price,
/// and report the gold that the server has credited.
TEST_F(Purchases, TreasuryShowsCurrentPricesAndAmounts)
{
    spoil("store/prices", "answer", 1, "{\"" + pack()->code + "\": \"₩9,900\"}");
    PremiumPopupNew::load(CashLogic::CurrencyPacks);
    ASSERT_TRUE(untilShown("premium_new"));
    EXPECT_TRUE(until([] { return text("instBtn.lbl_text_money") == "₩9,900"; }));

    const int before = gold();
    pack("cash1050")->cash = 5;
    IapLogic::purchase(pack("cash1050"));
    hearThanks("2,100");
    EXPECT_EQ(gold(), before + 2100) << "the first purchase brings twice the gold";
    EXPECT_EQ(GameData::player->first_cash, "11");
}

TEST_F(Purchases, PremiumPacksBringGoldOnceADay)
{
    struct Pack {
        CashLogic::Tab tab;
        const char *key, *price, *at_once, *days;
        int in_all;
    };
    for (const auto& [tab, key, price, at_once, days, in_all] :
         {Pack{CashLogic::Premium1, "premium1", "₩5,500", "200", "12", 230},
          {CashLogic::Premium2, "premium2", "₩12,000", "500", "7", 570}}) {
        SCOPED_TRACE(key);
        PremiumPopupNew::load(tab);
        ASSERT_TRUE(untilShown("premium_new"));
        EXPECT_EQ(text("text_display_money"), price);
        const int before = gold();
        tap("collision_pre1");
        tap("btn_ok"); // confirms the store's question
        hearThanks(at_once);
        set("premium." + std::string(key) + ".left=" + days);
        for (const bool is_first : {true, false}) {
            PremiumPopupNew::load(tab);
            ASSERT_TRUE(untilShown("premium_new"));
            EXPECT_FALSE(canTap("collision_pre1")) << "the pack can be bought only once";
            tap("collision_pre2");
            if (!is_first) continue;
            ASSERT_TRUE(untilShown("levelup_dialog"));
            EXPECT_THAT(text("text_single"), HasSubstr(std::string("Days left: ") + days));
            tap(Point{640, 600});
        }
        ASSERT_TRUE(untilShown("simple"));
        EXPECT_THAT(text("text_message"), HasSubstr("collected today's gold"));
        EXPECT_EQ(gold(), before + in_all);
        tap("btn_ok");
        tap("btn_close");
    }
}

TEST_F(Purchases, PremiumPacksTellTheirOwnGoldAndDays)
{
    const std::string packs = "<premium_list><premium><key>premium1</key><left>5</left></premium>"
                              "<premium><key>premium2</key><left>9</left></premium></premium_list>";
    const auto holding = [](int cash) { return "<player><cash>" + std::to_string(cash) + "</cash></player>"; };
    for (const auto& [pack, days] :
         {std::pair(CashLogic::Premium1, "Days left: 5"), {CashLogic::Premium2, "Days left: 9"}}) {
        const int before = gold();
        spoil("game/player/doChkLoginRewardChk", "answer", 1, "<r>" + holding(before + 300) + "</r>");
        spoil("game/iap/doPremium", "answer", 1, "<r>" + holding(before + 350) + packs + "</r>");
        PlayerLogic::reqChkLoginReward(); // shows no cover, so the player can already tap on the pack
        CashLogic::doPremium(pack, {});
        ASSERT_TRUE(untilShown("levelup_dialog"));
        EXPECT_THAT(text("text_single"), testing::AllOf(HasSubstr("Today's 50 gold"), HasSubstr(days)));
        tap(Point{640, 600});
    }
}

/// The store asks before each purchase, and refuses it when there isn't enough play money.
TEST_F(Purchases, NeedConsentAndEnoughMoney)
{
    const int before = gold();
    const auto tapPack = [this] {
        PremiumPopupNew::load(CashLogic::CurrencyPacks);
        ASSERT_TRUE(untilShown("premium_new"));
        tap("instBtn.btn");
        ASSERT_TRUE(untilShown("decide"));
        EXPECT_THAT(text("text_message"), HasSubstr("₩3,300"));
    };
    tapPack();
    newRequests();
    tap("btn_cancel");
    EXPECT_THAT(newRequests(), Not(HasSubstr("buy")));
    EXPECT_THAT(shown(), Contains("premium_new"));
    tapPack();
    tap("btn_ok");
    hearThanks("300");

    set("purse.money=3000");
    tapPack();
    tap("btn_ok");
    ASSERT_TRUE(untilShown("simple"));
    EXPECT_THAT(text("text_message"), HasSubstr("enough play money"));
    EXPECT_EQ(gold(), before + 300);
}

/// After a refusal because of too little gold, the player can open the treasury.
TEST_F(Purchases, TooLittleGoldLeadsToTheTreasury)
{
    for (const char* button : {"btn_cancel", "btn_ok"}) {
        Popup::open<MovePaymentPopup>("Not enough gold.");
        EXPECT_EQ(text("text_message"), "Not enough gold.");
        newRequests();
        tap(button);
        untilQuiet();
    }
    EXPECT_THAT(shown(), Contains("premium_new"));
    EXPECT_TRUE(canTap("instBtn.btn")) << "the packs of gold must be shown";
}

/// The gauge shows how much gold the player has bought. It stops at the goal, whose reward can be collected once: a
/// hero who isn't fully enhanced yet.
TEST_F(Purchases, TotalOfAllPurchasesBringsAHero)
{
    set("hero.111.hero_id=109");
    set("hero.109.enhance=3");
    const int medals = GameData::player->medal;
    PremiumPopupNew::load();
    ASSERT_TRUE(untilShown("premium_new"));
    EXPECT_EQ(text("instGauge.text_num"), "300/5,000");
    EXPECT_FALSE(canTap("insCashReward.btn_reward"));
    set("purse.money=55000");
    IapLogic::purchase(pack("cash5500"));
    hearThanks("11,000");
    EXPECT_EQ(text("instGauge.text_num"), "5,000/5,000");
    set("player.cash=" + std::to_string(gold() + 300));
    PlayerLogic::reqChkLoginReward(); // the answer brings the 300 gold, and isn't there yet when the player taps
    tapUnchecked("insCashReward.btn_reward");
    ASSERT_TRUE(untilShown("simple"));
    EXPECT_TRUE(canTap("instWon.instSlotBundle")) << "the hero must be shown";
    EXPECT_THAT(wordsOn(*GameView::top()), Not(HasSubstr("300")));
    EXPECT_EQ(GameData::player->medal, medals) << "medals came instead of a hero";
    tap("btn_ok");
    EXPECT_FALSE(canTap("insCashReward.btn_reward"));
    EXPECT_EQ(text("instGauge.instComplete"), "Received");
}

/// The player has all heroes of the reward except Artemis.
TEST(PurchaseReward, IsAHeroWhomThePlayerDoesntHave)
{
    constexpr int artemis = 309;

    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    World world("returning");
    for (const Record& hero : world.all("hero")) world.remove(hero);
    for (const int hero : {109, 110, 122, 166, 209, 210, 278, 310, 381, 386, 409, 410})
        world.add("hero")["hero_id"] = hero;
    world.set("player_cash_event.acc_cash=9999");
    Actions::answer(world, "iap/doGetCashEvent", {});
    EXPECT_TRUE(world.find("hero", "hero_id", artemis));
}

} // namespace
