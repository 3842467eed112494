// Tests of two devices of one player on a server that allows one session per player.

#include <gmock/gmock.h>

#include "Hands.h"
#include "OnlineTest.h"
#include "game/common/net/Comm.h"
#include "game/common/net/Request.h"
#include "game/data/AttackData.h"
#include "game/data/BattleResult.h"
#include "game/data/Conquest.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/RaidData.h"
#include "game/data/Refresh.h"
#include "game/data/bean/Equip.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Player.h"
#include "game/data/bean/Section.h"
#include "game/data/model/ItemModel.h"
#include "game/display/GameView.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/logic/Action.h"
#include "game/logic/AttackLogic.h"
#include "game/logic/DungeonLogic.h"
#include "game/logic/EquipLogic.h"
#include "game/logic/GameServer.h"
#include "game/logic/GuildLogic.h"
#include "game/logic/GuildWarLogic.h"
#include "game/logic/HeroLogic.h"
#include "game/logic/ItemLogic.h"
#include "game/logic/PlayerLogic.h"
#include "game/logic/PvpLogic.h"
#include "game/logic/RaidLogic.h"
#include "game/logic/TownLogic.h"
#include "game/main/ClientProperty.h"
#include "game/main/Settings.h"
#include "lib/L.h"
#include "platform/Http.h"

namespace {

using testing::HasSubstr;
using testing::Not;

class Sessions : public OnlineTest {
protected:
    Sessions()
    {
        behave("strict single");
        login();
    }

    /// Logs in on another device, which ends this client's session, and changes the game there.
    static void playElsewhere(int gold)
    {
        const ClientProperty& own = GameData::prop;
        asOther("game/auth/UserLogin?" +
                Parameters({{"uid1", own.uid1}, {"uid2", own.uid2}, {"provider", own.provider}}).encoded());
        set("player.gold=" + std::to_string(gold));
        newRequests();
    }

    static bool knows(int gold)
    {
        return until([gold] { return GameData::player->gold == gold; });
    }

    static int timesIn(const std::string& requests, const std::string& path)
    {
        int times = 0;
        for (std::size_t at = 0; (at = requests.find(path, at)) != std::string::npos; ++at) ++times;
        return times;
    }

    static std::string address()
    {
        const std::string login = *Settings::property.login_url;
        return login.substr(0, login.rfind("/login/")) + "/game/";
    }

    static constexpr const char* refusal = "<r><message type='2'>invalid_access</message></r>";

    /// Taps where nothing happens.
    static void touch() { tap(Point{0, 0}); }
};

TEST_F(Sessions, UntouchedDeviceLeavesTheSessionToAnotherOne)
{
    for (const auto& [page, gold] : {std::pair{"frame", 777}, {"battle_bossraid", 888}}) {
        SCOPED_TRACE(page);
        GameView::loadPage(page);
        pass(4);
        playElsewhere(gold);
        pass(5);
        refresh(Refresh::Day); // midnight
        pass(5);
        EXPECT_THAT(newRequests(), Not(HasSubstr("auth/")));
        EXPECT_NE(GameData::player->gold, gold);
        const auto before = shown();

        touch();
        EXPECT_TRUE(knows(gold));
        waitForCover();
        EXPECT_EQ(shown(), before);
        const std::string requests = newRequests();
        for (const char* asked : {"auth/UserLogin", "quest/QuestList", "raid/RaidInfo"})
            EXPECT_EQ(timesIn(requests, asked), 1) << asked;
        expectSameAsServer("the first tap");
    }
}

/// The player has just changed to another device. The first device still logs in once, because the player might be
/// there. Then it waits.
TEST_F(Sessions, PlayerWhoIsThereNeedsNoTap)
{
    touch();
    playElsewhere(777);
    EXPECT_TRUE(knows(777));
    playElsewhere(888);
    pass(2);
    EXPECT_THAT(newRequests(), Not(HasSubstr("auth/")));
    touch();
    EXPECT_TRUE(knows(888));
}

/// A login that the client has begun by itself may get lost, or the server may refuse it while it restarts. The player
/// must see no message, and stay on the screen, for example in a battle.
TEST_F(Sessions, FailedLoginIsRepeatedWithoutAMessage)
{
    const auto before = shown();
    int gold = 777;
    for (const char* path : {"game/auth/DeviceLogin", "game/auth/UserLogin"})
        for (const char* answer : {"Service unavailable", refusal}) {
            SCOPED_TRACE(std::string(path) + ": " + answer);
            touch();
            playElsewhere(++gold);
            spoil(path, "answer", 1, answer);
            refresh(Refresh::Player);
            EXPECT_TRUE(knows(gold));
            EXPECT_EQ(shown(), before);
        }
}

/// The client sends an action of its own, without the loading cover, and the server refuses the login that it needs.
/// The player may be in a battle, and must not be led to the title.
TEST_F(Sessions, RefusedLoginForAnActionOfTheClientLeadsNowhere)
{
    const auto before = shown();
    playElsewhere(777);
    spoil("game/auth/DeviceLogin", "answer", 1, refusal);
    PlayerLogic::reqChkLoginReward();
    ASSERT_TRUE(untilShown("connect"));
    tap("btn_ok");
    EXPECT_TRUE(knows(777));
    waitForCover();
    EXPECT_EQ(shown(), before);
}

/// The server refuses all logins, for example during maintenance. The player must not be asked to retry for ever.
TEST_F(Sessions, RetryLeadsToTheTitleIfTheServerLetsNobodyIn)
{
    playElsewhere(777);
    spoil("game/auth/DeviceLogin", "answer", 100, refusal);
    PlayerLogic::reqChkLoginReward();
    ASSERT_TRUE(untilShown("connect"));
    tap("btn_ok");
    ASSERT_TRUE(untilShown("simple"));
    while (shown().back() == "simple") tap("btn_ok"); // the server's reason, and that the login has failed
    EXPECT_TRUE(untilShown("title"));
}

/// The client logs in by itself on a dead line. The player may be in a battle, and must be able to go on. Only a
/// request for which the player waits shows the loading cover.
TEST_F(Sessions, OwnLoginCoversNothing)
{
    for (const std::string step : {"auth/DeviceLogin", "auth/UserLogin"}) {
        const int potions = ItemData::getItemCountByKey("ApPotion");
        touch();
        playElsewhere(GameData::player->gold); // ends the session, but changes nothing
        spoil("game/" + step, "held");
        refresh(Refresh::Player);
        ASSERT_TRUE(until([&] { return timesIn(newRequests(), step) == 1; }));
        EXPECT_EQ(GameView::getLoadingCount(), 0) << step;
        ItemLogic::buy(1, 1, ItemData::getModel(1)->sell_value);
        EXPECT_GT(GameView::getLoadingCount(), 0) << step;
        spoil("game/" + step, "held", 0);
        waitForCover();
        EXPECT_EQ(ItemData::getItemCountByKey("ApPotion"), potions + 1) << step;
    }
}

/// The player waits for a purchase, and the session has expired. If the loading cover vanished between the steps of the
/// login, the purchase would seem to have ended.
TEST_F(Sessions, CoverStaysDuringALogin)
{
    playElsewhere(GameData::player->gold);
    logged();
    ItemLogic::buy(1, 1, ItemData::getModel(1)->sell_value);
    waitForCover();
    EXPECT_EQ(std::ranges::count(logged(), "i\t[loading add]"), 1);
}

/// The logins arrive, and end the session of the device on which the player goes on. Only their answers are lost.
TEST_F(Sessions, UntouchedDeviceDoesNotRepeatALostLoginForEver)
{
    int gold = 777;
    for (void (*const logIn)() : {+[] { refresh(Refresh::Player); }, &GameServer::renewGame}) {
        touch();
        playElsewhere(gold);
        spoil("game/auth/UserLogin", "lost", 100);
        logIn();
        pass(4);
        newRequests();
        pass(5);
        EXPECT_THAT(newRequests(), Not(HasSubstr("auth/")));
        spoil("game/auth/UserLogin", "lost", 0);
        touch();
        EXPECT_TRUE(knows(gold++));
    }
}

/// The client reloads the game by itself, for example after a coupon. The server refuses this while it restarts.
TEST_F(Sessions, RefusedReloadIsRepeated)
{
    set("item.1.count=33");
    spoil("game/auth/UserLogin", "answer", 1, refusal);
    GameServer::renewGame();
    EXPECT_TRUE(until([] { return ItemData::getItemCountByKey("ApPotion") == 33; }));
}

/// The client asks two questions with the expired session, and one refusal arrives only after the login. The client
/// must not take it for the end of the new session: then it would wait for a tap.
TEST_F(Sessions, LateRefusalIsNotAboutTheNewSession)
{
    touch();
    playElsewhere(777);
    spoil("game/alarm/Alarm", "held");
    refresh(Refresh::Alarm);
    ASSERT_TRUE(until([] { return timesIn(newRequests(), "alarm/Alarm") == 1; }));
    refresh(Refresh::Player);
    ASSERT_TRUE(knows(777));
    spoil("game/alarm/Alarm", "held", 0);
    waitForCover();
    set("player.gold=888");
    refresh(Refresh::Player);
    EXPECT_TRUE(knows(888));
}

/// The client loads the game again, for example after a battle was refused. This login ends the session of a question
/// that is in flight and that was refused once before. The second refusal arrives before the answer to the login.
TEST_F(Sessions, PlayerStaysInTheGameIfItsOwnLoginEndsTheSession)
{
    const auto before = shown();
    spoil("game/hero/RankList", "answer", 2, session_expired);
    spoil("game/auth/UserLogin", "late", 2);
    PlayerLogic::requestHeroRanking();
    while (Comm::channel(Request::Server::Game).session() == Session::Valid) Http::wait(1);
    GameServer::renewGame();
    waitForCover();
    EXPECT_EQ(shown(), before);
}

/// A battle may end long after the last tap. Its result must not contain what the player has won or paid elsewhere. The
/// reward cards count, too.
TEST_F(Sessions, BattleCountsAfterAGameOnAnotherDevice)
{
    Battle battle{Battle::Stage, 2, 2};
    AttackLogic::defenceStart(battle, 0, {},
                              [&](const Battle& begun, const Element&, const Element&) { battle = begun; });
    pass(4);
    playElsewhere(777);
    pass(1);
    BattleResult result;
    AttackLogic::defenceEnd(battle, 3, "", [&](const BattleResult& ended) { result = ended; });
    waitForCover();
    EXPECT_TRUE(result.is_won);
    EXPECT_EQ(result.gold, GameData::player->gold - 777);

    int cards = 0;
    playElsewhere(888);
    AttackLogic::getCardReward2([&] { ++cards; }, [] {});
    waitForCover();
    EXPECT_EQ(cards, 1);
}

/// The player answers questions that were open while they played on another device.
TEST_F(Sessions, NothingIsDestroyedThatAnotherDeviceHasImproved)
{
    constexpr int boots = 1006;
    const auto section = AttackData::getSection(AttackData::mSelectSectionId);
    const auto towers = section->heroes();
    const int somebody = towers[0];

    pass(4);
    playElsewhere(777);
    set("equip.1006.level=35");
    EquipLogic::sell(boots);
    waitForCover();
    ASSERT_TRUE(EquipData::getEquip(boots));
    EXPECT_EQ(EquipData::getEquip(boots)->level, 35);
    EXPECT_TRUE(untilShown("simple"));
    tap("btn_ok");
    EquipLogic::sell(boots); // now the player knows
    waitForCover();
    EXPECT_FALSE(EquipData::getEquip(boots));

    for (const std::string& change : {"h8=" + std::to_string(somebody), std::string("sub_type=22222222")}) {
        pass(4);
        playElsewhere(GameData::player->gold); // other towers cost nothing
        set("section." + std::to_string(section->section_id) + "." + change);
        AttackLogic::deploy(section->section_id, {}, {}, [] {});
        waitForCover();
        EXPECT_EQ(AttackData::getSection(section->section_id)->h8, somebody) << change;
    }

    pass(4);
    playElsewhere(888);
    set("player_hero.pub1=105");
    HeroLogic::hire(1);
    waitForCover();
    EXPECT_EQ(GameData::player_hero.pub[0], 105) << "hired another hero than the player has seen, and lost the others";
}

/// The player acts while the client logs in by itself, and the screen still shows what was there before the game on
/// another device.
TEST_F(Sessions, OutdatedScreensCostNothing)
{
    const struct {
        const char* path;
        std::vector<const char*> changes;
        std::function<void()> act;
    } all[] = {
        {"dungeon/doDungeonBattle", {"player.dp=0", "item.4.count=0"}, [] { DungeonLogic::dungeonBattle(1); }},
        {"imbue/doImbue", {"equip.1003.level=45", "equip.1003.imbue_id=33"}, [] { EquipLogic::imbue(1003); }},
        {"item/doSellMulti", {"item.2.count=500"}, [] { ItemLogic::sellMulti({2}); }},
        {"pvp/ranking/RefreshList", {"player.listup_remain=600"}, PvpLogic::refreshList},
        {"auth/GameLeave", {"player.id=2000"}, PlayerLogic::doGameLeave}, // another account, begun elsewhere
    };
    int gold = 777;
    for (const auto& [path, changes, act] : all) {
        touch();
        playElsewhere(gold++);
        for (const char* change : changes) set(change);
        spoil("game/auth/DeviceLogin", "held");
        refresh(Refresh::Player);
        ASSERT_TRUE(until([] { return timesIn(newRequests(), "auth/DeviceLogin") == 1; }));
        act();
        spoil("game/auth/DeviceLogin", "held", 0);
        waitForCover();
        EXPECT_EQ(timesIn(newRequests(), path), 0);
        tap("btn_ok"); // the player is told to look again
    }
}

/// The request to delete the account doesn't reach the server. The player goes on with another device, comes back, and
/// finds a popup with only one button.
TEST_F(Sessions, ALostDeletionIsNotRepeatedAfterAGameElsewhere)
{
    spoil("game/auth/GameLeave", "status");
    PlayerLogic::doGameLeave();
    ASSERT_TRUE(untilShown("connect"));
    playElsewhere(777);
    tap("btn_ok");
    ASSERT_TRUE(untilShown("simple"));
    EXPECT_THAT(text("text_message"), HasSubstr("has changed in the meantime"));
}

/// The player is told to look again. The login contains only a part of what may have changed on the other device.
TEST_F(Sessions, ScreensAreUpToDateWhenThePlayerLooksAgain)
{
    const struct {
        const char* change;
        std::function<void()> act;
        std::function<bool()> is_known;
    } all[] = {
        {"player_tax.normal_remain=3000", TownLogic::doNormalTax,
         [] { return GameData::player_tax && GameData::player_tax->normal_remain.count > 0; }},
        {"dungeon_player.last=9", [] { DungeonLogic::dungeonBattle(1); },
         [] { return GameData::player->dungeon_last_level == 9; }},
        {"raid_player.rp=1", [] { RaidLogic::onRaidBattle(); }, [] { return RaidData::player_raid.rp == 1; }},
    };
    int gold = 777;
    for (const auto& [change, act, is_known] : all) {
        touch();
        playElsewhere(gold++);
        set(change);
        act();
        ASSERT_TRUE(untilShown("simple"));
        tap("btn_ok");
        EXPECT_TRUE(until(is_known)) << change;
    }
}

/// The temple offers other heroes since the game on another device. The login's answer arrives while the finger is
/// down, or just before the tap, so that the player can't have seen the new heroes.
TEST_F(Sessions, TapOnAnOutdatedScreenIsIgnored)
{
    GameView::loadPage("pub");
    const Point hire = Hands::middleOf(*Hands::find("btn_hire"));
    int gold = 777, hero = 105;
    for (const bool is_down : {true, false}) {
        touch();
        seconds(2);
        playElsewhere(++gold);
        set("player_hero.pub1=" + std::to_string(++hero));
        refresh(Refresh::Player);
        if (is_down) Stage::press(hire);
        ASSERT_TRUE(knows(gold));
        if (!is_down) Stage::press(hire);
        Stage::release(hire);
        waitForCover();
        EXPECT_EQ(GameData::player_hero.pub[0], hero) << is_down;
    }
}

/// The client can't reach the server. The player goes on with another device, and taps "Retry" on this one later.
TEST_F(Sessions, RetryDestroysNothingThatAnotherDeviceHasImproved)
{
    constexpr int boots = 1006;
    Comm::initBase("http://127.0.0.1:1/");
    EquipLogic::sell(boots);
    ASSERT_TRUE(untilShown("connect"));
    Comm::initBase(address());
    playElsewhere(777);
    set("equip.1006.level=35");
    tap("btn_ok");
    waitForCover();
    EXPECT_TRUE(EquipData::getEquip(boots));
    seconds(5); // until a toast about a quest has disappeared
    EXPECT_EQ(text("text_message"), L::g("UI_CONST_MESSAGE_TEXT_MSG_continued_elsewhere"));
}

/// The player has improved on another device what an action would destroy. The action has to wait until the game is
/// reloaded, either before the retry of an earlier action, or because the client reloads it by itself.
TEST_F(Sessions, ActionsThatWaitForAReloadDestroyNothingEither)
{
    const struct {
        const char *path, *change;
        std::function<void()> act;
    } all[] = {
        {"equip/doSell", "equip.1006.level=", [] { EquipLogic::sell(1006); }},
        {"equip/doEnhance", "equip.1006.level=", [] { EquipLogic::enhance(1003, 1006); }},
        {"hero/doFire", "hero.403.level=", [] { HeroLogic::fire(403); }},
        {"hero/doRebirth", "hero.401.level=", [] { HeroLogic::rebirth(201, {401}, {}); }},
        {"item/doSellMulti", "item.2.count=", [] { ItemLogic::sellMulti({2}); }},
        {"hero/pub/doHire", "player_hero.pub1=", [] { HeroLogic::hire(1); }},
    };
    int gold = 777, value = 30;
    for (const auto& [path, change, act] : all) {
        SCOPED_TRACE(path);
        spoil("game/item/doBuy", "lost");
        ItemLogic::buy(1, 1, ItemData::getModel(1)->sell_value);
        act();
        ASSERT_TRUE(untilShown("connect"));
        playElsewhere(++gold);
        set(change + std::to_string(++value));
        tap("btn_ok");
        waitForCover();
        EXPECT_EQ(timesIn(newRequests(), path), 0);
        while (shown().back() == "simple") tap("btn_ok");

        set(change + std::to_string(++value));
        GameServer::renewGame();
        act();
        waitForCover();
        EXPECT_EQ(timesIn(newRequests(), path), 0);
        tap("btn_ok"); // the player is told to look again
    }
}

/// The client sends these actions by itself when the player returns to the town after a while.
TEST_F(Sessions, ActionsOfTheClientNeedNoSecondLook)
{
    const auto before = shown();
    for (void (*const act)() : {+[] { PlayerLogic::reqChkLoginReward(); }, +[] { TownLogic::doAttendance({}); }}) {
        const int gold = GameData::player->gold + 1;
        playElsewhere(gold);
        act();
        EXPECT_TRUE(knows(gold));
        waitForCover();
        EXPECT_EQ(shown(), before);
    }
}

/// Joining a guild costs nothing, so what the player owns doesn't show that they have changed to another guild.
TEST_F(Sessions, GuildThatAnotherDeviceHasJoinedIsNotLeft)
{
    pass(4);
    playElsewhere(GameData::player->gold);
    asOther("game/guild/doJoin?guild_id=1");
    GuildLogic::doExit();
    waitForCover();
    EXPECT_EQ(timesIn(newRequests(), "guild/doExit"), 1) << "only the request that the server has refused";
    EXPECT_GT(GameData::player->guild_id, 0);
}

/// The answer to a purchase is lost. The player goes on with another device, and taps "Retry" on this one later. A
/// server that supports idempotency keys then repeats its first answer, with the old number of potions.
TEST_F(Sessions, RepeatedAnswerDoesNotBringBackWhatWasBefore)
{
    behave("single");
    spoil("game/item/doBuy", "lost");
    ItemLogic::buy(1, 1, ItemData::getModel(1)->sell_value);
    ASSERT_TRUE(untilShown("connect"));
    playElsewhere(777);
    set("item.1.count=33");
    Comm::initBase(address()); // as if the client didn't know yet that the server supports keys
    tap("btn_ok");
    waitForCover();
    expectSameAsServer("the retry");
}

/// An answer is lost, and the session ends before the player taps "Retry". The retry then logs in once more, which ends
/// the new session of the questions that have waited for the first login.
TEST_F(Sessions, RetryDuringALoginKeepsThePlayerInTheGame)
{
    const int potions = ItemData::getItemCountByKey("ApPotion");
    touch();
    spoil("game/item/doBuy", "lost");
    ItemLogic::buy(1, 1, ItemData::getModel(1)->sell_value);
    ASSERT_TRUE(untilShown("connect"));
    playElsewhere(777);
    refresh(Refresh::Player);
    ASSERT_TRUE(until([] { return timesIn(newRequests(), "auth/DeviceLogin") == 1; }));
    waitForCover();
    seconds(20);
    EXPECT_THAT(newRequests(), Not(HasSubstr("auth/DeviceLogin"))) << "no login can succeed before the player taps";
    tap("btn_ok");
    waitForCover();
    EXPECT_EQ(ItemData::getItemCountByKey("ApPotion"), potions + 1);
    EXPECT_THAT(shown(), testing::Contains("frame"));
}

TEST_F(Sessions, QuestionsFromBeforeAGameOnAnotherDeviceAreNotCarriedOut)
{
    int sold = 0;
    for (const int gold : {0, 777}) {
        DecidePopup::load("Sell these boots for 50 silver?", [&] { ++sold; });
        if (gold > 0) {
            touch();
            playElsewhere(gold);
            ASSERT_TRUE(knows(gold));
        }
        tap("btn_ok");
        EXPECT_EQ(sold, 1);
    }
    EXPECT_TRUE(untilShown("simple"));
}

/// Two computers have continued the same saved game. The local server then refuses everything until it is restarted.
TEST_F(Sessions, GameEndsIfAnotherComputerHasReplacedIt)
{
    spoil("game/town/doNormalTax", "answer", 1, "<r><message type='2'>played_elsewhere</message></r>");
    TownLogic::doNormalTax();
    ASSERT_TRUE(untilShown("simple"));
    EXPECT_EQ(exits, 0) << "the player must be able to read the reason";
    tap("btn_ok");
    EXPECT_EQ(exits, 1);
}

/// The session ends while the player waits for the answer to a purchase, and a question causes a login. The client must
/// not take the purchase for a change on another device.
TEST_F(Sessions, OwnActionIsNoGameOnAnotherDevice)
{
    int agreed = 0;
    touch();
    DecidePopup::load("Sell these boots for 50 silver?", [&] { ++agreed; });
    spoil("game/item/doBuy", "held");
    ItemLogic::buy(1, 1, ItemData::getModel(1)->sell_value);
    ASSERT_TRUE(until([] { return timesIn(newRequests(), "item/doBuy") == 1; }));
    playElsewhere(GameData::player->gold); // ends the session, but changes nothing
    refresh(Refresh::Player);
    pass(0.05);
    spoil("game/item/doBuy", "held", 0);
    waitForCover();
    tap("btn_ok"); // what was bought
    tap("btn_ok");
    EXPECT_EQ(agreed, 1) << text("text_message");
}

/// Sessions at the conquest server, which has a login of its own.
class ConquestSessions : public Sessions {
protected:
    ConquestSessions()
    {
        set("conquest.phase=open");
        GuildWarLogic::doAuth(GameData::gcq3Main, {});
        waitForCover();
        touch();
        asOther(login + "?id=" + std::to_string(GameData::player->id)); // ends this client's session
        newRequests();
    }

    void ask(const std::string& path)
    {
        Question(path, Request::Server::Conquest).with("type", Conquest::OfPlayers).send([this] { ++answered; });
    }

    const std::string login = "cq/temp/pre_doAuth";
    int answered = 0;
};

/// The client is renewing the session by itself when the player opens a screen that needs it.
TEST_F(ConquestSessions, TwoLoginsDontEndEachOther)
{
    spoil(login, "late", 2);
    GuildWarLogic::doReloadDetail(GameData::gcq3Main);
    while (timesIn(newRequests(), login) == 0) Http::wait(1);
    ask("pre3/Detail");
    waitForCover();
    EXPECT_EQ(answered, 1);
}

/// The client is renewing the session by itself when the server refuses a question of the player, too. A second login
/// would end the session of the first one.
TEST_F(ConquestSessions, LateRefusalDuringALoginCausesNoSecondOne)
{
    spoil(login, "late");
    spoil("cq/pre3/Detail", "held");
    ask("pre3/Detail");
    ASSERT_TRUE(until([] { return timesIn(newRequests(), "pre3/Detail") == 1; }));
    GuildWarLogic::doReloadDetail(GameData::guildwar);
    while (timesIn(newRequests(), login) == 0) Http::wait(1);
    spoil("cq/pre3/Detail", "held", 0);
    waitForCover();
    EXPECT_EQ(answered, 1);
    EXPECT_EQ(timesIn(newRequests(), login), 0);
}

/// Opening the clans' war logs in at the server, which ends the session of a question that is in flight. The refusal of
/// this question must not cause another login.
TEST_F(ConquestSessions, ClanWarEndsNoSession)
{
    int entered = 0;
    spoil("cq/pre3/Detail", "held");
    ask("pre3/Detail");
    ASSERT_TRUE(until([] { return timesIn(newRequests(), "pre3/Detail") == 1; }));
    GuildWarLogic::doAuthClan([&] { ++entered; });
    ASSERT_TRUE(until([&] { return entered == 1; }));
    newRequests();
    spoil("cq/pre3/Detail", "held", 0);
    waitForCover();
    EXPECT_EQ(answered, 1);
    EXPECT_EQ(timesIn(newRequests(), login), 0);
}

TEST_F(ConquestSessions, LateRefusalCausesNoSecondLogin)
{
    spoil("cq/pre3/Detail", "held");
    ask("pre3/Detail");
    ASSERT_TRUE(until([] { return timesIn(newRequests(), "pre3/Detail") == 1; }));
    ask("cq/Info");
    ASSERT_TRUE(until([this] { return answered == 1; }));
    newRequests();
    spoil("cq/pre3/Detail", "held", 0);
    waitForCover();
    EXPECT_EQ(answered, 2);
    EXPECT_EQ(timesIn(newRequests(), login), 0);
}

} // namespace
