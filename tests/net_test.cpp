// The channel to the game server: bad connections, unreliable servers and damaged answers.

#include <gmock/gmock.h>

#include <chrono>
#include <regex>
#include <set>
#include <thread>

#include "OnlineTest.h"
#include "RudeServer.h"
#include "game/common/net/Comm.h"
#include "game/data/AttackData.h"
#include "game/data/CReward.h"
#include "game/data/ClanData.h"
#include "game/data/Conquest.h"
#include "game/data/DungeonData.h"
#include "game/data/EquipData.h"
#include "game/data/FriendData.h"
#include "game/data/GameData.h"
#include "game/data/GuildData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/MailData.h"
#include "game/data/PlayerData.h"
#include "game/data/PvpData.h"
#include "game/data/QuestData.h"
#include "game/data/RaidData.h"
#include "game/data/Refresh.h"
#include "game/data/Value.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Server.h"
#include "game/data/model/ItemModel.h"
#include "game/display/GameView.h"
#include "game/logic/Action.h"
#include "game/logic/ClanLogic.h"
#include "game/logic/GameServer.h"
#include "game/logic/GuildLogic.h"
#include "game/logic/ItemLogic.h"
#include "game/logic/PlayerLogic.h"
#include "game/main/Settings.h"
#include "platform/Http.h"

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {

class Channel : public OnlineTest {
protected:
    Channel()
    {
        login();
        newRequests();
        logged();
    }

    static std::size_t count(const std::string& text, const std::string& part)
    {
        std::size_t times = 0;
        for (std::size_t at = 0; (at = text.find(part, at)) != std::string::npos; ++at) ++times;
        return times;
    }
};

TEST_F(Channel, SendsAFewRequestsAtATime)
{
    std::string answered;
    for (char name = 'a'; name < 'a' + 20; ++name)
        Question("player/PlayerInfo").withoutCover().send([&, name](const Answer&) { answered += name; });
    const auto lines = logged();
    EXPECT_EQ(std::count_if(lines.begin(), lines.end(),
                            [](const auto& line) { return line.find(" send: base]") != std::string::npos; }),
              6)
        << "the others must wait";
    ASSERT_TRUE(until([&] { return answered.size() == 20; }));
}

TEST_F(Channel, RetrySendsEachFailedRequestOnce)
{
    int answered = 0;
    spoil("game/hero/HeroData", "cut", 3);
    spoil("game/equip/EquipData", "status");
    for (const char* path : {"hero/HeroData", "equip/EquipData"})
        Question(path).send([&](const Answer&) { ++answered; });
    ASSERT_TRUE(until(
        [&] { return hasLogged("ioError: base]\thero/HeroData") && hasLogged("ioError: base]\tequip/EquipData"); }));
    EXPECT_EQ(GameView::getLoadingCount(), 0) << "the loading cover would hide the retry popup";
    EXPECT_THAT(shown(), Contains("connect"));
    tap("btn_ok");
    ASSERT_TRUE(until([&] { return answered == 2; }));
    EXPECT_THAT(shown(), Not(Contains("connect")));
    const std::string requests = newRequests();
    EXPECT_EQ(count(requests, "game/hero/HeroData"), 4u) << "sent again twice by the client, then once by the player";
    EXPECT_EQ(count(requests, "game/equip/EquipData"), 2u);
}

/// The player starts an action while the client is loading data. The loaded data may be outdated, so the client must
/// load it again.
TEST_F(Channel, OutdatedAnswersAreRequestedAgain)
{
    int asked = 0, taxed = 0;
    spoil("game/player/PlayerInfo", "held");
    Question("player/PlayerInfo").withoutCover().send([&](const Answer& answer) {
        asked = answer.child("player").integer("gold");
    });
    Action("town/doNormalTax").send([&](const Answer& answer) { taxed = answer.child("player").integer("gold"); });
    ASSERT_TRUE(until([&] { return taxed > 0; }));
    EXPECT_EQ(asked, 0);
    spoil("game/player/PlayerInfo", "held", 0);
    ASSERT_TRUE(until([&] { return asked > 0; }));
    EXPECT_EQ(asked, taxed);
}

/// The player's game also changes without an action. An answer from before the change must not bring the old data back.
TEST_F(Channel, AnswersFromBeforeAChangeAreRequestedAgain)
{
    struct Case {
        const char* change;
        void (*reload)();
    };
    int medals = 1000;
    for (const auto& [change, reload] :
         {Case{"a refund", GameServer::renewGame}, {"a new day", PlayerLogic::reqDailyUpdate}}) {
        spoil("game/player/TimerReset", "held");
        PlayerLogic::reqTimerReset();
        ASSERT_TRUE(untilAsked("TimerReset"));
        set("player.medal=" + std::to_string(++medals));
        reload();
        ASSERT_TRUE(until([&] { return GameData::player->medal == medals; }));
        spoil("game/player/TimerReset", "held", 0);
        waitForCover();
        EXPECT_EQ(GameData::player->medal, medals) << change;
    }
}

/// Under an idempotency key that it knows, a server repeats its old answer. So the reload of the game needs a new key
/// each time: the player may have acted since the first attempt.
TEST_F(Channel, ReloadGetsANewAnswerEachTime)
{
    RudeServer server;
    server.silent_on = "UserLogin";
    Comm::initBase(server.address);
    Question("auth/UserLogin").inBackground().alone().send();
    const std::regex key("Idempotency-Key: \\S+");
    server.serveUntil([&] {
        std::set<std::string> keys;
        for (std::sregex_iterator at(server.asked.begin(), server.asked.end(), key), end; at != end; ++at)
            keys.insert(at->str());
        return keys.size() == 2;
    });
}

TEST_F(Channel, BackgroundAnswersKeepTheLoadingCover)
{
    spoil("game/town/doNormalTax", "held");
    Action("town/doNormalTax").hidingRefusals().send([&](const Answer&) {});
    for (int i = 0; i < 3; ++i) {
        bool refreshed = false;
        Question("player/PlayerInfo").withoutCover().hidingRefusals().unchecked().send([&](const Answer&) {
            refreshed = true;
        });
        ASSERT_TRUE(until([&] { return refreshed; }));
        EXPECT_EQ(GameView::getLoadingCount(), 1);
    }
    spoil("game/town/doNormalTax", "held", 0);
    waitForCover();
}

/// The client sends requests when countdowns end, even during a battle. If such a request fails, the player must not
/// see a message.
TEST_F(Channel, BackgroundRequestsFailSilently)
{
    refresh(Refresh::Forge); // starts the countdowns of the forge
    waitForCover();
    Comm::initBase("http://127.0.0.1:1/game/");
    ClanLogic::reqClanInfoOnly();
    for (const Refresh what : {Refresh::Player, Refresh::Day, Refresh::Trainers, Refresh::Forge, Refresh::Alarm,
                               Refresh::Events, Refresh::Draws, Refresh::GuildPlayer, Refresh::GuildMembers,
                               Refresh::Raid, Refresh::RaidPlayer, Refresh::GuildConquest, Refresh::PlayerConquest}) {
        refresh(what);
        EXPECT_EQ(GameView::getLoadingCount(), 0) << int(what);
    }
    EXPECT_TRUE(until([] { return !Http::active(); }));
    EXPECT_THAT(shown(), Not(Contains("connect")));
    for (int visits = 0; visits < 12; ++visits) refresh(Refresh::Player);
    Comm::initBase(GameData::myServer->baseUrl());
    set("player.medal=123456");
    newRequests();
    seconds(5);
    std::string asked;
    EXPECT_TRUE(until([&] { return count(asked += newRequests(), "player/PlayerInfo") > 0; }))
        << "the request must be sent again";
    waitForCover();
    EXPECT_EQ(GameData::player->medal, 123456);
    EXPECT_EQ(count(asked += newRequests(), "player/PlayerInfo"), 1u) << "several calls must share one request";
}

TEST_F(Channel, LoadingCoverDisappearsAfterALostAnswer)
{
    spoil("game/town/TaxInfo", "status");
    bool has_followed = false;
    Question("town/TaxInfo").ifLost([&] { has_followed = true; }).send();
    ASSERT_TRUE(until([&] { return has_followed; }));
    EXPECT_EQ(GameView::getLoadingCount(), 0);
}

/// The client must not send an action again by itself. If only the answer was lost, the player would pay twice.
TEST_F(Channel, ActionsAreRetriedOnlyWithThePlayersConsent)
{
    RudeServer server;
    server.silent_on = "PlayerInfo";
    Comm::initBase(server.address);
    bool answered = false;
    const auto done = [&](const Answer&) { answered = true; };
    Question("player/PlayerInfo").send(done);
    server.serveUntil([] { return canTap("btn_ok"); });
    EXPECT_EQ(count(server.asked, "PlayerInfo"), 3u) << "the client sends questions again by itself";
    server.silent_on = "doBuy";
    tapUnchecked("btn_ok"); // `tap()` would wait for answers, but the server works only in `serveUntil()`
    server.serveUntil([&] { return answered; });

    answered = false;
    Action("item/doBuy").send(done); // uses the connection of the last request, which is still open
    for (std::size_t times = 1; times < 3; ++times) {
        server.serveUntil([] { return canTap("btn_ok"); });
        EXPECT_EQ(count(server.asked, "doBuy"), times);
        tapUnchecked("btn_ok");
    }
    server.silent_on = "nothing";
    server.serveUntil([&] { return answered; });
    EXPECT_EQ(count(server.asked, "doBuy"), 3u);
}

TEST_F(Channel, InterruptedAnswersArriveOnceAndWhole)
{
    const std::string address = GameData::myServer->baseUrl() + "model/ItemModelList";
    std::vector<std::string> bodies;
    for (const int cuts : {0, 2}) {
        spoil("game/model/ItemModelList", "cut", cuts);
        Http::get(address, [&](const HttpAnswer& answer) { bodies.push_back(answer.body); });
        ASSERT_TRUE(until([&] { return !Http::active(); }));
    }
    EXPECT_TRUE(bodies.front() == bodies.back()) << bodies.front().size() << " bytes, then " << bodies.back().size();
}

TEST_F(Channel, ManyAnswersDontDelayTheNextFrame)
{
    const std::string address = GameData::myServer->baseUrl() + "model/VipModelList";
    int answers = 0;
    for (int i = 0; i < 8; ++i)
        Http::get(address, [&](const HttpAnswer&) {
            std::this_thread::sleep_for(std::chrono::milliseconds(20)); // as long as a large picture takes
            ++answers;
        });
    while (Http::active()) {
        const int before = answers;
        Http::wait(10);
        EXPECT_LE(answers - before, 2);
    }
    EXPECT_EQ(answers, 8);
}

/// The server stops supporting idempotency keys during the game. If an answer is lost, the player must still pay only
/// once.
TEST_F(Channel, ServerWithoutIdempotencyKeysActsOnce)
{
    const auto buy = [] { ItemLogic::buy(1, 1, ItemData::getModel(1)->sell_value); };
    const auto potions = [] { return ItemData::getItemCountByKey("ApPotion"); };
    useLocalFeatures();
    const int before = potions();
    buy();
    ASSERT_TRUE(until([&] { return potions() > before; }));
    behave("strict");
    Comm::initBase(GameData::myServer->baseUrl());
    spoil("game/item/doBuy", "lost");
    buy();
    ASSERT_TRUE(untilShown("connect"));
    tap("btn_ok");
    waitForCover();
    EXPECT_EQ(potions(), before + 2) << "the player must not pay twice";
    expectSameAsServer("the second purchase");
}

/// The player chooses another server, which has neither a chat nor conquests.
TEST_F(Channel, ChatOfTheLastServerIsForgotten)
{
    EXPECT_TRUE(Comm::hasChat());
    start();
    spoil("game/auth/DeviceLogin", "answer", 1, "<r><version>1.0.0</version></r>");
    bool has_entered = false;
    GameServer::deviceLogin([&] { has_entered = true; });
    ASSERT_TRUE(until([&] { return has_entered; }));
    EXPECT_FALSE(Comm::hasChat());
    EXPECT_FALSE(CQComm::hasCQ());
}

/// The answer that refuses an action is lost. A server that supports idempotency keys then refuses the retry for the
/// same reason. This doesn't prove that the action was carried out.
TEST_F(Channel, LostRefusalIsTold)
{
    useLocalFeatures();
    spoil("game/guild/doUpgrade", "lost");
    GuildLogic::doUpgrade(1);
    ASSERT_TRUE(untilShown("connect"));
    tap("btn_ok");
    EXPECT_TRUE(untilShown("simple")) << "the player must read why the action isn't possible";
}

TEST_F(Channel, RetryReachesARestartedServer)
{
    Comm::initBase("http://127.0.0.1:1/game/");
    bool answered = false;
    Question("player/PlayerInfo").send([&](const Answer&) { answered = true; });
    for (int i = 0; i < 3; ++i) {
        ASSERT_TRUE(untilShown("connect"));
        if (i == 2) Comm::initBase(GameData::myServer->baseUrl());
        tap("btn_ok");
    }
    EXPECT_TRUE(until([&] { return answered; }));
}

TEST_F(Channel, LocalServerIsReachedWithoutAProxy)
{
    ::setenv("http_proxy", "http://127.0.0.1:1", 1);
    bool answered = false;
    Question("player/PlayerInfo").send([&](const Answer&) { answered = true; });
    EXPECT_TRUE(until([&] { return answered; }));
    ::unsetenv("http_proxy");
}

TEST_F(Channel, LargeAnswersArrive)
{
    spoil("game/mail/MailList", "large");
    std::size_t mails = 0;
    Question("mail/MailList").send([&](const Answer& answer) {
        mails = answer.child("mail_list").children("mail").size();
    });
    EXPECT_TRUE(until([&] { return mails == 100'000; }));
}

TEST_F(Channel, RefusalsAreShown)
{
    bool handled = false;
    spoil("game/hero/doFire", "answer", 2,
          "<r><message type='2'>not_enough_gold</message><hero><hero_id>111</hero_id></hero></r>");
    Action("hero/doFire").send([&](const Answer&) { handled = true; });
    ASSERT_TRUE(untilShown("simple"));
    tap("btn_ok");
    Action("hero/doFire").hidingRefusals().send([&](const Answer&) { handled = true; });
    ASSERT_TRUE(until([&] { return GameView::getLoadingCount() == 0; }));
    EXPECT_THAT(shown(), Not(Contains("simple")));
    EXPECT_FALSE(handled);
}

/// Updates all data of the game with an answer.
void apply(const Element& answer)
{
    GameData::updateForStart(answer);
    GameData::updatePlayer(answer);
    GameData::updatePlayerTax(answer);
    GameData::updatePlayerEquip(answer);
    GameData::updatePlayerPvp(answer);
    GameData::updateBannerEvent(answer);
    GameData::updateDoubleEvent(answer);
    GameData::updateCouponList(answer);
    GameData::updateGuildWarMain(answer);
    GameData::updateGcq3Main(answer);
    GameData::guildwar.updateGcqMainModelList(answer);
    GameData::guildwar.updateCQInfo(answer);
    GameData::gcq3Main.updateGcqMainModelList(answer);
    HeroData::updateList(answer);
    HeroData::updateEnhanceList(answer);
    HeroData::deleteList(answer);
    ItemData::updateList(answer);
    EquipData::updateList(answer);
    AttackData::updateSectionList(answer);
    AttackData::updateEventDedenseList(answer);
    AttackData::updateEventPlayerList(answer);
    MailData::updateList(answer);
    RaidData::updateRaid(answer);
    RaidData::updateRaidPlayer(answer);
    DungeonData::updateDungeonStatus(answer);
    DungeonData::updateDungeonList(answer);
    ClanData::updateClanInfo(answer);
    FriendData::updateList(answer);
    QuestData::reload(answer);
    Value::init(answer);
    CReward().procDataFromRewarded(answer.child("rewarded"));
    for (const auto& hero : HeroData::getHeroListWithSort()) HeroData::getAtk(hero->hero_id);
}

TEST_F(Channel, DamagedAnswersBreakNothing)
{
    std::string good;
    Question login("auth/UserLogin");
    for (const char* who : {"uid1", "uid2", "provider"}) login.with(who, "");
    login.withoutCover().send([&](const Answer& answer) {
        good = answer.markup();
        good.insert(
            good.rfind("</"),
            R"(<raid><id>1</id><days>3,10</days><event><type>boss</type><hp>5</hp></event><next><type>boss</type><remain>9</remain></next>
            <log_list><log><name>a</name><point>1</point></log></log_list></raid><mail_list><mail><id>4</id></mail></mail_list>
            <guild><id>1</id></guild><member_list><player_guild><player_id>4</player_id></player_guild></member_list>
            <rewarded><item_list><item><item_id>1</item_id><count>4</count></item></item_list><gold>5</gold></rewarded>
            <pre><state>Queue</state><slot_list><slot><name>a</name></slot></slot_list></pre><cq id="4"><state>open</state><open_remain>5</open_remain></cq>)");
    });
    ASSERT_TRUE(until([&] { return !good.empty(); }));
    constexpr int all = 3000;
    spoil("game/player/PlayerInfo", "changed", 2 * all, good);
    spoil("game/", "answer", 100 * all, "<r/>"); // all other requests get an empty answer
    int readable = 0;
    for (int i = 0; i < all; ++i) {
        bool has_come = false;
        const auto read = [&](const Answer& answer) {
            has_come = true;
            ++readable;
            apply(answer);
        };
        Question("player/PlayerInfo").withoutCover().unchecked().ifLost([&] { has_come = true; }).send(read);
        until([&] { return has_come; });
        Comm::reset(); // cancels requests that the client has sent because of the damaged answer
        Http::reset();
    }
    EXPECT_GT(readable, 500);
}

} // namespace
