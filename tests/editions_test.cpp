// Tests of the game's editions for other app stores and platforms.

#include <gmock/gmock.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "Actions.h"
#include "Calendar.h"
#include "Editions.h"
#include "Files.h"
#include "Guilds.h"
#include "Hands.h"
#include "OnlineTest.h"
#include "Tables.h"
#include "game/Setting.h"
#include "game/client/plugin/GoogleAnalytics.h"
#include "game/client/plugin/GooglePlayGames.h"
#include "game/common/InterDevice.h"
#include "game/common/InterSwf.h"
#include "game/control/SOControl.h"
#include "game/data/ClanData.h"
#include "game/data/FriendData.h"
#include "game/data/GameData.h"
#include "game/data/GuildData.h"
#include "game/data/MirrinPlayer.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/page/sub/ClanPage.h"
#include "game/display/page/sub/ClanWarPage.h"
#include "game/display/page/sub/GuildLobbyPage.h"
#include "game/display/page/sub/GuildPage.h"
#include "game/display/popup/Popup.h"
#include "game/display/popup/main/PremiumPopupNew.h"
#include "game/logic/CashLogic.h"
#include "game/logic/ClanLogic.h"
#include "game/logic/FriendLogic.h"
#include "game/logic/GameServer.h"
#include "game/logic/GuildLogic.h"
#include "game/logic/GuildWarLogic.h"
#include "game/logic/IapLogic.h"
#include "game/main/ClientProperty.h"
#include "game/main/Settings.h"
#include "platform/Billing.h"
#include "platform/Http.h"
#include "platform/KeyTarget.h"
#include "platform/List.h"
#include "platform/Services.h"
#include "platform/Stage.h"
#include "squads/Squad.h"

using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {

// Starts the client in its various editions and plays through logins, purchases, gifts, clans and
// wars against the local server. begin() merges an edition's settings into the common ones,
// restarts the client and connects, so calling it again within a test stands for closing and
// reopening the game. Tests change the server's data with set(), replace or lose single answers
// with spoil(), and look at the requests with newRequests(), which returns those since its last
// call. The flags in Setting and the hooks of the services are global, so they have to be put back
// after a test. Some tests at the level of the server and the settings file do without the
// fixture.
class Editions : public OnlineTest {
protected:
    ~Editions() override
    {
        // These flags are static and would turn the next test's client into another edition.
        Setting::IS_OSTREL = Setting::IS_MIRRIN = Setting::IS_IOS = false;
        GameServices::sign_in = {};
        // Ignores events that the client reports to the analytics after the test.
        Analytics::send = [](const std::string&, const Analytics::Hit&) {};
    }

    /// Starts the client as `edition`, such as "ostrel", and connects to the server.
    void begin(const std::string& edition, bool is_logged_in = true)
    {
        const std::string file = storage.string() + ".json";
        auto settings = nlohmann::json::parse(std::ifstream(std::getenv("KORVANTH_SETTINGS")));
        // The leading colons are needed because, within this class, the plain name means the class
        // itself. Values of the edition replace common ones with the same key.
        settings.update(::Editions::settings(edition));
        // The temporary stream closes the file at the end of this statement, so everything is
        // written before the file is loaded.
        std::ofstream(file) << settings;
        Settings::load(file);
        std::filesystem::remove(file);
        start();
        // A failed assertion leaves only begin(), not the test that has called it.
        ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
        set("platform_account.logged_in=" + std::to_string(is_logged_in));
        // The state of the account has to be set before this tap, because connecting may log the
        // player in without a further tap.
        tap("btn_connect");
    }

    /// Closes all messages and returns their texts.
    std::string readAll()
    {
        std::string words;
        waitForCover();
        // Closing a message can reveal or open the next one, so the loop looks again after each.
        // Without a message, the result is empty.
        while (isShown("simple") || isShown("vell")) {
            words += text("text_message") + "\n";
            tap("btn_ok");
            waitForCover();
        }
        return words;
    }

    // Looks through all open screens, not just the topmost, so a screen that is covered by a popup
    // counts as shown.
    static bool isShown(const std::string& screen)
    {
        const auto screens = shown();
        return std::find(screens.begin(), screens.end(), screen) != screens.end();
    }
};

TEST_F(Editions, StreamingPlatform)
{
    begin("ostrel", false);
    ASSERT_TRUE(until([] { return canTap("btn_ostrel_login"); }));
    // A cancelled login, an error, an empty answer and a success without the player's data must
    // all end in a message. Each answer is used up by one tap, so the login after the loop gets
    // the server's regular answer.
    for (const char* answer : {R"(["cancel"])", R"(["error", "500"])", "", R"(["success"])"}) {
        spoil("platform/ostrel/login", "answer", 1, answer);
        tap("btn_ostrel_login");
        ASSERT_TRUE(untilShown("simple")) << answer;
        tap("btn_ok");
    }
    tap("btn_ostrel_login");
    ASSERT_TRUE(untilShown("frame"));
    // The regular answer carries an id and a name, and the client must have kept both.
    EXPECT_EQ(GameServer::getOstrelId(), "77");
    EXPECT_EQ(GameServer::getOstrelName(), "rowan");
    EXPECT_THAT(newRequests(), HasSubstr("platform=ostrel"));

    readAll();
    GameView::loadPage("battle_se");
    ClanWarPage::load();
    ASSERT_TRUE(untilShown("clanwar"));
    backKey();
    EXPECT_EQ(shown().back(), "quit") << "on this page, the back key offers to quit";
    // This closes the question about quitting. The next tap closes the war's page, and only then
    // does the back key reach the page below.
    backKey();
    tap("btn_close");
    EXPECT_THAT(shown(), Contains("battle_se")) << "the page below must stay open";
    backKey();
    EXPECT_THAT(shown(), Not(Contains("battle_se")));
}

/// The player closes the game without reading the message about a purchase. The next start must show the message once.
TEST_F(Editions, UnreadPurchasesAreReportedAtTheNextStart)
{
    begin("ostrel");
    ASSERT_TRUE(untilShown("frame"));
    readAll();
    for (const auto& [key, told] : {std::pair("cash300", "300 gold is yours."), {"gift300", "Lumi thanks you"}}) {
        // The amount comes from the product table, so the test still holds when the table changes.
        const std::string velloc = "You get " + std::to_string(IapLogic::iap_map.at(key)->velloc) + " Velloc";
        IapLogic::purchase(IapLogic::iap_map.at(key));
        ASSERT_TRUE(untilShown("simple")) << key;
        // The restart must not cut off the requests that belong to the purchase, or the test would
        // check an unfinished purchase instead of an unread message.
        until([] { return !Http::active(); });
        // The first restart must bring the news, the second must stay silent.
        for (const bool is_news : {true, false}) {
            begin("ostrel");
            ASSERT_TRUE(untilShown("frame"));
            const std::string words = readAll();
            for (const std::string& each : {std::string(told), velloc})
                EXPECT_EQ(words.find(each) != std::string::npos, is_news) << each << " in " << words;
        }
    }
}

/// Each account gets its daily Velloc, a currency, even if another account on the same device has already got its own.
TEST_F(Editions, EachAccountGetsTheDailyVelloc)
{
    begin("ostrel");
    for (const char* player : {"the first", "the next"}) {
        ASSERT_TRUE(untilShown("frame"));
        readAll();
        // newRequests() forgets what it has returned, so the second round needs a request of its
        // own to pass.
        EXPECT_THAT(newRequests(), HasSubstr("ostrel/doVellocExe")) << player;
        // Goes back to the title without restarting the client, so whatever it remembers in memory
        // about the first login is still there.
        GameServer::returnToTitle();
        ASSERT_TRUE(untilShown("simple"));
        tap("btn_ok");
        ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
        tap("btn_connect");
    }
}

/// Each day, a message tells the player about a gift of Velloc, a currency. The message must not cover the attendance
/// calendar.
TEST_F(Editions, VellocMessageWaitsForTheCalendar)
{
    begin("ostrel");
    ASSERT_TRUE(untilShown("frame"));
    readAll();
    for (const bool by_key : {false, true}) {
        // Makes both the calendar and the daily gift due again, so that they compete for the
        // screen.
        for (const char* is_new : {"player.can_attendance=1", "player.velloc_today=0"}) set(is_new);
        begin("ostrel");
        ASSERT_TRUE(untilShown("attendance"));
        waitForCover();
        // The gift has already been requested at this point. Its message is therefore held back
        // and not just late.
        EXPECT_THAT(newRequests(), HasSubstr("ostrel/doVellocExe"));
        EXPECT_EQ(readAll(), "") << "no message may cover the stamp";
        // Both ways to close the calendar must release the message that waits.
        if (by_key)
            backKey();
        else
            tap("btn_close");
        ASSERT_TRUE(untilShown("vell")) << by_key;
        EXPECT_THAT(readAll(), HasSubstr("10 Velloc")) << "the notice of the reward must not cover this message";
    }
}

/// The messages about Velloc must not cover a new player's first battle.
TEST_F(Editions, VellocMessageWaitsForTheFirstBattle)
{
    begin("ostrel", false);
    ASSERT_TRUE(until([] { return canTap("btn_ostrel_login"); }));
    // Must come before the login, which is when the server looks the player up.
    beginAs("new");
    tap("btn_ostrel_login");
    ASSERT_TRUE(untilShown("create_id"));
    tap("btn_create");
    tap("btn_ok");
    ASSERT_TRUE(untilShown("defence"));
    waitForCover();
    EXPECT_THAT(newRequests(), HasSubstr("ostrel/doVellocIns"));
    // The welcome gift has been requested, but nothing may cover the battle yet.
    EXPECT_EQ(readAll(), "");
    // Reports the end of the battle in place of a played one, and so releases the messages.
    InterSwf::defence_result_updater.update(3, "");
    ASSERT_TRUE(untilShown("vell"));
    // Both gifts must be reported, the one for new players and the daily one. Neither may replace
    // the other.
    EXPECT_THAT(readAll(), AllOf(HasSubstr("50 Velloc"), HasSubstr("10 Velloc")));
}

/// A new player who is a streamer is offered the name that the clan has, too.
TEST_F(Editions, StreamersLeadTheClanOfTheirName)
{
    begin("ostrel", false);
    ASSERT_TRUE(until([] { return canTap("btn_ostrel_login"); }));
    beginAs("new");
    set("player.broadcasts=1");
    tap("btn_ostrel_login");
    ASSERT_TRUE(untilShown("create_id"));
    // Reads the suggested name before the popup closes. The test accepts it unchanged and later
    // compares it with the clan's name.
    const std::string name = text("text_input_name");
    tap("btn_create");
    tap("btn_ok");
    ASSERT_TRUE(untilShown("defence"));
    ClanLogic::reqClanInfoOnly();
    ASSERT_TRUE(until([] { return ClanData::myClan != nullptr; }));
    EXPECT_EQ(ClanData::myClan->name, name);
}

/// After a logout the game closes, and the next start asks the player to log in.
TEST_F(Editions, LogoutLastsUntilTheNextLogin)
{
    for (const std::string platform : {"ostrel", "mirrin"}) {
        SCOPED_TRACE(platform);
        begin(platform);
        ASSERT_TRUE(untilShown("frame"));
        readAll();
        tap("btn_option");
        tap("btn_" + platform + "_logout");
        // The counter may have grown earlier, so it is cleared right before the step that is to
        // close the game.
        exits = 0;
        ASSERT_TRUE(untilShown("simple"));
        tap("btn_ok");
        EXPECT_EQ(exits, 1);
        // Calls start() and not begin(), because begin() would mark the account as logged in again
        // and hide the effect of the logout.
        start();
        ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
        tap("btn_connect");
        EXPECT_TRUE(until([&] { return canTap("btn_" + platform + "_login"); }));
    }
}

/// Packs of gold can be given to the streamer of the player's fan clan, but only if the streamer plays the game.
TEST_F(Editions, GiftsNeedAStreamerWhoPlays)
{
    begin("ostrel");
    ASSERT_TRUE(until([] { return ClanData::myClan != nullptr; }));
    readAll();
    set("purse.money=9000");
    tap("btn_gold_ostrel");
    // The gift is far down in the list and can't be tapped until it has been scrolled into view.
    for (int screen = 0; screen < 3; ++screen) {
        drag("list", {0, -300});
        seconds(1); // until the list has stopped
    }
    // A reference into the client's clan data: the loop changes who the streamer is without asking
    // the server. It holds only as long as ClanData::myClan keeps pointing to the same clan.
    int& streamer = ClanData::myClan->master_id;
    const int lumi = streamer;
    // With 0 there is no streamer in the game, the player's own id makes the gift one to oneself,
    // and the original id, which comes last, lets the purchase go through.
    for (const auto& [id, told] :
         {std::pair(0, "doesn't play"), {GameData::player->id, "to yourself"}, {lumi, "Lumi thanks you"}}) {
        streamer = id;
        tap("row_6.instBtn.btn");
        if (id == lumi) tap("btn_ok"); // in the store
        ASSERT_TRUE(untilShown("simple")) << told;
        EXPECT_THAT(readAll(), HasSubstr(told));
    }
}

/// If the platform doesn't answer the login, a message reports the failure. The player can then tap the login button
/// again.
TEST_F(Editions, PlatformsThatDontAnswer)
{
    // A call without listeners goes nowhere, and no answer ever comes back. This imitates a
    // platform that hangs, which differs from one that reports an error.
    const auto silence = [](Updater& call) { call.unregisterAll(); };
    begin("mirrin", false);
    // Both ways to get a login are silenced: the token from an earlier login and the login by the
    // button.
    silence(InterDevice::call_mirrin_has_token);
    silence(InterDevice::call_mirrin_login);
    ASSERT_TRUE(until([] { return canTap("btn_mirrin_login"); }));
    tap("btn_mirrin_login");
    EXPECT_TRUE(Hands::find("instLoading")) << "the login must show that it is in progress";
    // Just over two minutes, so the client must have given up by then.
    seconds(121);
    EXPECT_THAT(shown(), Contains("simple"));
    tap("btn_ok");
    EXPECT_FALSE(Hands::find("instLoading"));
    EXPECT_TRUE(canTap("btn_mirrin_login"));

    begin("mirrin");
    ASSERT_TRUE(untilShown("frame"));
    EXPECT_THAT(newRequests(), HasSubstr("platform=mirrin"));
    waitForCover();
    silence(InterDevice::call_mirrin_friend);
    // The player hasn't asked for this request, so the town must stay usable while it is pending.
    FriendLogic::reqMirrinList(); // simulates the end of a countdown, which causes this request
    EXPECT_TRUE(canTap("btn_option")) << "no loading cover may block the town";
    // Opening the friends by hand is different: the player waits for the list and must be told
    // after 20 seconds or so that it doesn't come.
    tap("instFriend");
    seconds(21);
    EXPECT_THAT(shown(), Contains("simple"));
}

/// In each edition, the player can log in, open one of the edition's own pages, start a battle and buy a pack of gold
/// twice.
TEST_F(Editions, EachCanBePlayed)
{
    // An empty login means that the edition logs in without a button. The control and page are a
    // button and the screen that it opens.
    struct {
        const char *edition, *login, *control, *page, *price;
    } const editions[] = {{"ostrel", "btn_ostrel_login", "btn_noble", "vip", "₩3,300"},
                          {"mirrin", "btn_mirrin_login", "instFriend", "friend", "₩3,300"},
                          {"ios", "", "btn_option", "option", "$2.99"},
                          {"ostrel_ios", "btn_ostrel_login", "instSoc", "simple", "$2.99"},
                          {"mirrin_ios", "btn_mirrin_login", "instFriend", "friend", "$2.99"},
                          {"mirrin_naver", "btn_mirrin_login", "instFriend", "friend", "₩3,300"},
                          {"naver", "", "btn_option", "option", "₩3,300"},
                          {"tstore", "", "btn_option", "option", "₩3,300"},
                          {"olleh", "", "btn_option", "option", "₩3,300"},
                          {"lgu", "", "btn_option", "option", "₩3,300"}};
    for (const auto& it : editions) {
        SCOPED_TRACE(it.edition);
        begin(it.edition, false);
        // Tests the first character, since an empty text still has an address and would count as
        // true.
        if (*it.login) {
            ASSERT_TRUE(until([&] { return canTap(it.login); }));
            tap(it.login);
        }
        ASSERT_TRUE(untilShown("frame"));
        readAll();
        tap(it.control);
        ASSERT_TRUE(untilShown(it.page));
        // Some of these screens are plain messages without such a button, and readAll() closes
        // them.
        if (canTap("btn_close"))
            tap("btn_close");
        else
            readAll();

        tap("btn_attack");
        tap("btn_start");
        ASSERT_TRUE(untilShown("defence"));
        // The battle's opening screen has to be gone before the battle runs.
        ASSERT_TRUE(until([] { return !isShown("in_defence"); }));
        seconds(5);
        InterSwf::defence_result_updater.update(0, "");
        ASSERT_TRUE(untilShown("attack_lose"));

        set("purse.money=9000");
        // The second purchase shows that the first was finished: the same pack must be available
        // again.
        for (int bought = 1; bought <= 2; ++bought) {
            const int before = GameData::player->cash;
            PremiumPopupNew::load(CashLogic::CurrencyPacks);
            ASSERT_TRUE(untilShown("premium_new"));
            EXPECT_EQ(text("instBtn.lbl_text_money"), it.price);
            EXPECT_EQ(Popup::getPopup("premium_new")->part<List>("list").size(), 6) << "only packs of gold, no gifts";
            tap("instBtn.btn");
            tap("btn_ok");
            // Accepts more than 300, since other rewards may arrive together with the gold. The
            // exact amount is checked in PurchasesAreCreditedOnce.
            ASSERT_TRUE(until([&] { return GameData::player->cash >= before + 300; })) << bought;
            ASSERT_TRUE(until([] { return isShown("levelup_dialog") || isShown("simple"); }));
            // A level-up screen may come before the message about the purchase and has no button
            // here, so a tap on the stage dismisses it.
            if (!isShown("simple")) tap(Point{640, 600});
            readAll();
            EXPECT_TRUE(until([] { return !Http::active(); })); // waits for the last report about the purchase
            // In editions with prices in dollars, and in mirrin_naver, the report must not name
            // the product by its code. The others must name it.
            const bool by_number = it.price[0] == '$' || it.edition == std::string("mirrin_naver");
            EXPECT_EQ(newRequests().find("consume?product=" + IapLogic::iap_map.at("cash300")->code) ==
                          std::string::npos,
                      by_number);
        }
    }
}

/// A guild's buff makes heroes stronger or battles more rewarding.
TEST(ClanBuffs, RaiseAttackOrSilver)
{
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    // Plays the same battle in a fresh world for each buff, so the results differ only by the
    // buff. Returns the hero's attack and the silver that the battle brought.
    const auto gains = [](int buff) {
        World world("returning");
        Guilds::found(world, "Lanterns", "", "");
        const Record guild = Guilds::own(world), player = world.the("player");
        guild["buf_type"] = buff;
        // Sets a remaining time, because a buff without one would have run out.
        guild["buf_remain"].countDown(60);
        player["fast_attack"] = 0;
        // Both values are taken before the battle, which changes the silver and could change the
        // hero.
        const int silver = player["gold"], attack = int(Squads::fighter(world, world.all("hero").front()).atk);
        Actions::answer(world, "defence/doFastAttack", {{"section_id", "1"}, {"stage_idx", "1"}, {"count", "1"}});
        return std::pair(attack, world.the("player")["gold"] - silver);
    };
    const auto usual = gains(0), stronger = gains(1), richer = gains(2);
    // Multiplies before it divides, as 11 / 10 alone would be 1 in whole numbers. An attack of 105
    // becomes 1155 / 10 = 115. The silver must stay the same.
    EXPECT_EQ(stronger, std::pair(usual.first * 11 / 10, usual.second));
    // The other buff works the other way round: a fifth more silver, and the same attack.
    EXPECT_EQ(richer, std::pair(usual.first, usual.second * 12 / 10));
}

/// All members of a guild share its two buffs per day. A new guild has both on the day when it is founded.
TEST(ClanBuffs, CanBeUsedTwiceADay)
{
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    World ann("returning"), bo("returning");
    // Both worlds start with the same player, so the second one needs another id to count as a
    // different member.
    bo.set("player.id=1002");
    Guilds::found(ann, "Lanterns", "", "");
    Guilds::join(bo, Guilds::own(ann)["id"]);
    // Requests the clan's data first, because the number of buffs left is brought up to date by
    // this request.
    const auto left = [](World& player) {
        Actions::answer(player, "ostrel/ClanData", {});
        return int(Guilds::own(player)["buf_count"]);
    };
    EXPECT_EQ(left(ann), 2);
    left(bo);
    // Moves the clock on, so that the buff is used on another day than the one on which the guild
    // was founded.
    setClock(Calendar::at(9, 1));
    Actions::answer(ann, "ostrel/doBuf", {{"buf_id", "1"}});
    EXPECT_EQ(left(ann), 1);
    // The second member has used nothing. The count is lower because it belongs to the guild.
    EXPECT_EQ(left(bo), 1);
    // The same call as before, but made with the clock already moved, so it is expected to reach
    // yet another day.
    setClock(Calendar::at(9, 1));
    EXPECT_EQ(left(bo), 2);
    // The clock outlasts this test, and others expect the usual time.
    setClock(0);
}

/// A fan clan consists of the guilds that support the same streamer. A guild can use its buff only on days on which the
/// streamer has checked in on the clan's page.
TEST_F(Editions, FanClan)
{
    login();
    ClanPage::load();
    ASSERT_TRUE(untilShown("simple")) << "the clan page needs a guild";
    tap("btn_ok");
    GuildLogic::makeGuild("Lanterns", "", "", 10000, GuildLobbyPage::enter);
    ASSERT_TRUE(untilShown("guild_lobby"));
    ClanPage::load();
    ASSERT_TRUE(untilShown("clan_main"));
    EXPECT_EQ(text("text_clan_name"), "Lumi");
    tap("btn_attendance");
    ASSERT_TRUE(untilShown("simple")) << "only the broadcaster can attend";
    tap("btn_ok");

    set("player.broadcasts=1");
    set("clan.attended=0");
    set("guild.buf_count=1");
    // The values above were changed on the server only. The client learns about them from this
    // answer.
    ClanLogic::reqClanInfoOnly();
    ASSERT_TRUE(until([] { return canTap("btn_notice"); }));
    EXPECT_EQ(text("text_notice"), "") << "the streamer hasn't written a notice yet";
    tap("btn_buf");
    ASSERT_TRUE(untilShown("simple")) << "the buff needs the day's attendance";
    tap("btn_ok");
    tap("btn_attendance");
    ASSERT_TRUE(untilShown("simple"));
    tap("btn_ok");
    tap("btn_buf");
    tap("btn_atk");
    // The countdown may have moved on by a second before the first look, so both texts are right.
    ASSERT_TRUE(until([] { return text("text_state2") == "01:00:00" || text("text_state2").starts_with("00:59:"); }));
    EXPECT_FALSE(canTap("btn_buf")) << "only one buff at a time";
    set("guild.buf_remain=0");
    ClanLogic::reqClanInfoOnly();
    EXPECT_TRUE(until([] { return Hands::find("instNoBuf") != nullptr; })) << "the buff must end";
    // Drops the requests of the first attendance, which would otherwise be found by the check
    // below.
    newRequests();
    tap("btn_attendance");
    ASSERT_TRUE(untilShown("simple"));
    EXPECT_THAT(newRequests(), Not(HasSubstr("doAttendance"))) << "only one attendance per day";
    tap("btn_ok");

    tap("btn_notice");
    EXPECT_FALSE(canTap("btn_ok")) << "nothing is typed yet";
    tap("text_input");
    // The angle brackets would break the XML of the request or the answer if they weren't escaped
    // on the way.
    Stage::focus()->typed("Soup at <eight>");
    tap("btn_ok");
    ASSERT_TRUE(until([] { return text("text_notice") == "Soup at <eight>"; }));

    tap("btn_board");
    ASSERT_TRUE(untilShown("clan_board"));
    const std::size_t posts = ClanLogic::board_list.size();
    tap("text_input");
    Stage::focus()->typed("  ");
    EXPECT_FALSE(canTap("btn_write")) << "spaces alone can't be posted";
    Stage::focus()->composing("네");
    EXPECT_TRUE(canTap("btn_write")) << "an unfinished syllable can be posted";
    // Takes the unfinished syllable back, which leaves the two spaces.
    Stage::focus()->composing("");
    EXPECT_FALSE(canTap("btn_write"));
    // Selects the spaces so that the next text replaces them. Otherwise the post would begin with
    // them.
    Stage::focus()->key(Key::SelectAll);
    Stage::focus()->typed("First!");
    spoil("game/ostrel/doWriteBoard", "answer", 1, "<r><message type='2'>notice_over_length</message></r>");
    tap("btn_write");
    ASSERT_TRUE(untilShown("simple"));
    tap("btn_ok");
    EXPECT_EQ(text("text_input"), "First!") << "a refused text must stay in the field";
    tap("btn_write");
    // New posts come first, so the post has to appear in the top slot.
    ASSERT_TRUE(until([] { return text("instSlot_0.text_desc") == "First!"; }));
    EXPECT_EQ(text("text_input"), "");
    tap("instSlot_0.btn_del");
    ASSERT_TRUE(until([&] { return ClanLogic::board_list.size() == posts; }));
    EXPECT_NE(text("instSlot_0.text_desc"), "First!");

    // Fills the board up to six posts, whatever number it had. With five on a page, the sixth
    // opens a second page.
    for (std::size_t post = posts; post < 6; ++post) ClanLogic::doWriteBoard("Soup " + std::to_string(post), {});
    ASSERT_TRUE(until([] { return text("text_page") == "1/2"; })) << "five posts per page";
    const std::string oldest = ClanLogic::board_list.back()->detail;
    tap("btn_arrow_next");
    seconds(1);
    // The second page holds just the sixth post, which is the last of the list and hence the
    // oldest.
    EXPECT_EQ(text("instSlot_0.text_desc"), oldest);
    tap("text_input");
    Stage::focus()->typed("Last!");
    spoil("game/ostrel/doWriteBoard", "status");
    tap("btn_write");
    waitForCover();
    EXPECT_EQ(text("text_input"), "Last!") << "a text that wasn't posted must stay in the field";
    // Here the server has stored the post, but the client doesn't hear of it. It has to look at
    // the board to find out.
    spoil("game/ostrel/doWriteBoard", "lost");
    tap("btn_write");
    EXPECT_TRUE(until([] { return text("instSlot_0.text_desc") == "Last!"; })) << "the new post must be shown";
    EXPECT_EQ(text("text_input"), "") << "the posted text must leave the field";
    tap("text_input");
    Stage::focus()->typed("Last!");
    // The server fails before it stores anything, while a post with this text is already at the
    // top. Comparing texts alone would take the old post for the new one.
    spoil("game/ostrel/doWriteBoard", "status");
    tap("btn_write");
    waitForCover();
    EXPECT_EQ(text("text_input"), "Last!") << "an older post with the same text is no proof";
    spoil("game/ostrel/doDelBoard", "lost");
    tap("instSlot_0.btn_del");
    EXPECT_TRUE(until([] { return text("instSlot_0.text_desc") != "Last!"; })) << "the deleted post must disappear";
    // Lets the reload after the lost answer finish. Its request would otherwise be mistaken for
    // the one that the refusal must cause.
    waitForCover();
    newRequests();
    spoil("game/ostrel/doDelBoard", "answer", 1, "<r><message type='2'>invalid_access</message></r>");
    tap("instSlot_0.btn_del");
    ASSERT_TRUE(untilShown("simple"));
    tap("btn_ok");
    waitForCover();
    EXPECT_THAT(newRequests(), HasSubstr("ClanBoardList")) << "the board must be reloaded after the refusal";
}

/// A player who has joined a war and closed the game is called to the war after the next start.
TEST_F(Editions, PlayersAreCalledToTheWarAfterARestart)
{
    spoil("cq/pre3/Detail", "answer", 1, "<r><pre><state>in_cq</state></pre></r>");
    spoil("cq/cq/Info", "answer", 9, "<r><cq id='5'/></r>");
    begin("ostrel");
    // Messages from the start may lie above the question or hold it back, so they are closed
    // before each look. readAll() leaves the question itself open.
    EXPECT_TRUE(until([this] {
        readAll();
        return isShown("decide");
    }));
}

/// Each guild belongs to the fan clan of a streamer, and can be found by the streamer's name. A new guild joins the
/// clan of its founder. If the founder changes clans, the guild can follow.
TEST_F(Editions, GuildsOfFanClans)
{
    login();
    // Set after the login, which therefore runs as in the plain edition. Only the guild's pages
    // see the flag.
    Setting::IS_OSTREL = true;
    GuildPage::load();
    ASSERT_TRUE(until([] { return canTap("row_0.btn_guild_detail_info"); }));
    tap("btn_tab_1");
    tap("text_input_name");
    Stage::focus()->typed("Captain Toast");
    tap("btn_search");
    ASSERT_TRUE(until([] { return GuildData::searched == "Captain Toast"; }));
    // The loop below would pass without checking anything if the list were empty.
    ASSERT_FALSE(GuildData::search_list.empty());
    for (const auto& guild : GuildData::search_list) EXPECT_EQ(guild->clan_name, "Captain Toast");

    ClanLogic::reqClanInfoOnly();
    ASSERT_TRUE(until([] { return ClanData::myClan != nullptr; }));
    tap("btn_make_guild");
    EXPECT_EQ(text("text_bj_name"), "Lumi");
    tap("text_input_guild_name");
    Stage::focus()->typed("Lanterns");
    tap("btn_make");
    EXPECT_THAT(text("text_message"), HasSubstr("from level 3")) << "new guilds can't join conquests";
    tap("btn_ok");
    ASSERT_TRUE(untilShown("guild_lobby"));
    EXPECT_THAT(shown(), Not(Contains("clan_guild"))) << "the popup for founding a guild must close";

    set("guild.clan_name=Bora");
    tap("btn_manage");
    tap("text_input_guild_notice");
    Stage::focus()->typed("Hello");
    // Reads the whole field back, since it may have held a text before the typing.
    const std::string notice = text("text_input_guild_notice");
    spoil("platform/ostrel/setclan", "answer", 1, R"(["error"])");
    tap("btn_clan_mod");
    ASSERT_TRUE(untilShown("simple")) << "the platform has refused";
    tap("btn_ok");
    // The refusal was for one answer only, so the second try gets through. It must not be blocked
    // by the first.
    tap("btn_clan_mod");
    ASSERT_TRUE(untilAsked("chkAndChangeGuild"));
    ASSERT_TRUE(until([] { return text("text_bj_name") == "Captain Toast"; }));
    EXPECT_EQ(text("text_input_guild_notice"), notice) << "the typed notice must stay";

    set("player.broadcasts=1");
    tap("btn_clan_mod");
    EXPECT_TRUE(untilShown("simple")) << "a broadcaster can't move to another clan";
}

/// The open lobby keeps polling the server. Each answer decides which buttons are enabled.
TEST_F(Editions, ClanWar)
{
    login();
    spoil("cq/pre2/Detail", "answer", 2,
          "<r><player_state>1</player_state><clan1>Lumi</clan1><clan2>Bora</clan2><clan3>Nightowl</clan3></r>");
    ClanWarPage::load();
    ASSERT_TRUE(untilShown("clanwar"));
    // The two prepared answers let the player join. Once they are used up, the server's own answer
    // takes the button away again, without any tap in between.
    ASSERT_TRUE(until([] { return canTap("btn_join"); }));
    EXPECT_EQ(text("text_vs2"), "Bora");
    tap("btn_vs");
    ASSERT_TRUE(untilShown("clanwar_vs"));
    EXPECT_EQ(text("text_5_1"), "Captain Toast");
    tap("btn_close");
    ASSERT_TRUE(until([] { return !canTap("btn_join"); })) << "the war must end";
    set("conquest.phase=closed");
    EXPECT_TRUE(until([] { return text("text_title").starts_with("The next war opens"); }))
        << "the lobby must announce the next war";
    EXPECT_EQ(text("instStatus.text_msg"), text("text_title"));
    // Both requests of the lobby fail once. The polling has to survive this.
    for (const char* path : {"cq/pre2/Detail", "game/model/ClanWarModelList"}) spoil(path, "status");
    // The first round waits for the request that fails, the second for the one after it. If the
    // polling stopped at the failure, the second wait would run out.
    for (const char* answer : {"lost", "usable"}) {
        waitForCover();
        newRequests();
        EXPECT_TRUE(untilAsked("pre2/Detail"))
            << "before the " << answer << " answer: a lost one must not stop the polling";
    }
    waitForCover();
    tap("btn_close");
    // Forgets what the open lobby has asked for. In the 25 seconds that follow, a timer that was
    // left running would show itself.
    newRequests();
    seconds(25);
    EXPECT_THAT(newRequests(), Not(HasSubstr("pre2/Detail")));
}

/// Friends come from a messenger app. Each gift is sent once and collected once. An invitation is counted only after
/// the messenger has delivered it.
TEST_F(Editions, FriendsOfTheMessenger)
{
    begin("mirrin");
    ASSERT_TRUE(until([] { return canTap("instFriend"); }));
    tap("instFriend");
    ASSERT_TRUE(untilShown("friend"));
    // A reference, so that the checks see each update of the data. The numbers on the next line
    // are copies and keep the state from before.
    const PlayerMirrin& own = FriendData::playerMirrin;
    const int points = own.friend_point, gifts = own.gift_point, bp = GameData::player->bp;
    ASSERT_EQ(text("row_0.text_title"), "Rowan");

    tap("row_0.btn_recv");
    ASSERT_TRUE(until([&] { return own.friend_point == points + 10; }));
    EXPECT_FALSE(canTap("row_0.btn_recv"));
    ASSERT_EQ(text("row_0.text_title"), "Rowan") << "the friend must stay in the first row, to get a gift in return";
    tap("row_0.btn_send");
    ASSERT_TRUE(until([&] { return own.gift_point == gifts - 1; }));
    // Ten points came from the gift received, and one more comes from sending one.
    EXPECT_EQ(own.friend_point, points + 11);
    // A battle point is added only below the maximum. The message has to tell which of the two has
    // happened.
    EXPECT_EQ(GameData::player->bp, std::min(bp + 1, GameData::player->bp_max));
    EXPECT_THAT(Popup::getPopup("volatile_b")->part<TextField>("instE.text_message").text(),
                HasSubstr(GameData::player->bp > bp ? "+1 battle point" : "are full"));
    EXPECT_FALSE(canTap("row_0.btn_send")) << "the next gift has to wait";
    set("player_mirrin.friend_point=2000");
    FriendLogic::reqMirrinList();
    ASSERT_TRUE(until([&] { return own.friend_point == 2000; }));
    // Takes the second friend, because the first can't get another gift yet. With full friend
    // points, the gift is still sent and counted.
    tap("row_1.btn_send");
    ASSERT_TRUE(until([&] { return own.gift_point == gifts - 2; }));
    EXPECT_THAT(Popup::getPopup("volatile_b")->part<TextField>("instE.text_message").text(),
                HasSubstr("friend points are full"));

    spoil("platform/mirrin/message", "answer", 1, R"(["error", "-17"])");
    const int invited = own.invite_count;
    const auto can_come = std::ranges::count_if(FriendData::getAllFriendList(), [](const auto& each) {
        // Friends whose device can't run the game don't count, since inviting them is impossible.
        return each->invite_state == bean::MirrinFriend::invitable && each->supported_device;
    });
    EXPECT_GE(can_come, FriendData::getRewardList().front()->invite_count) << "the first reward must be within reach";
    drag("row_1.text_title", {0, -300});
    seconds(1); // until the list has stopped
    const auto invite = [&] {
        tap("btn_invite");
        tap("btn_ok");
        // While an invitation is pending, no other may start, or the client couldn't tell which
        // friend an answer belongs to.
        EXPECT_FALSE(canTap("btn_invite")) << "the messenger's answer won't name the friend";
    };
    // The messenger refuses this one. The count is checked after the next invitation: one more in
    // total, so the failure hasn't been counted.
    invite();
    ASSERT_TRUE(untilShown("simple"));
    tap("btn_ok");
    newRequests();
    invite();
    ASSERT_TRUE(until([&] { return own.invite_count == invited + 1; }));
    // The third try is turned down with a message about the waiting time, and the count must stay
    // as it is.
    invite();
    ASSERT_TRUE(untilShown("simple"));
    EXPECT_THAT(Popup::getPopup("simple")->part<TextField>("text_message").text(), HasSubstr("31 days"));
    tap("btn_ok");
    EXPECT_EQ(own.invite_count, invited + 1);

    tap("insSlot1.btn_get");
    ASSERT_TRUE(until([] { return text("insSlot1.btn_get") == "Collected"; }));
    // The single invitation was enough for the first reward, but not for the second.
    tap("insSlot2.btn_early");
    ASSERT_TRUE(untilShown("simple")) << "the player hasn't invited enough friends";

    const auto friends = FriendData::getAllFriendList().size();
    spoil("game/mirrin/MirrinList", "answer", 1, "<r><player_mirrin/></r>");
    FriendLogic::reqMirrinList();
    waitForCover();
    EXPECT_EQ(FriendData::getAllFriendList().size(), friends) << "an answer without a list must keep the friends";
}

/// The platform logs the player in without a tap on the button. The server refuses the outdated client. After the
/// message, the login button must appear.
TEST_F(Editions, OutdatedClientShowsTheLoginButtonAgain)
{
    spoil("game/auth/DeviceLogin", "answer", 1, "<r><version>9.0.0</version><iap_list/></r>");
    begin("ostrel");
    ASSERT_TRUE(untilShown("simple"));
    // The message is all that the player gets from this login. Without the button, the only way on
    // would be a restart.
    tap("btn_ok");
    EXPECT_TRUE(canTap("btn_ostrel_login"));
    EXPECT_FALSE(Hands::find("instLoading"));
}

/// The player logs in with a messenger app. The login button stays enabled in case the app doesn't answer, but a second
/// tap must not log in twice.
TEST_F(Editions, DoubleTapLogsInOnce)
{
    begin("mirrin_ios", false);
    ASSERT_TRUE(until([] { return canTap("btn_mirrin_login"); }));
    // Comes after begin(), so that the listeners of the started client are the ones removed.
    InterDevice::call_mirrin_login.unregisterAll(); // the test answers instead of the app
    const auto answer = [] { InterDevice::back_mirrin_login.update("success", "{}"); };
    tap("btn_mirrin_login");
    answer();
    ASSERT_TRUE(canTap("btn_mirrin_login"));
    // The app has answered, but the game server hasn't yet. This is the moment at which a second
    // login could slip in.
    tapUnchecked("btn_mirrin_login"); // before the game server answers
    ASSERT_TRUE(untilShown("frame"));
    // The answer to the second tap arrives when the player is already in the game, and must be
    // ignored.
    answer();
    waitForCover();
    const std::string asked = newRequests();
    // The first and the last place where the word occurs are the same, so there was one login.
    EXPECT_EQ(asked.find("UserLogin"), asked.rfind("UserLogin")) << asked;
}

TEST_F(Editions, GuestsAreWarnedOnce)
{
    begin("mirrin_ios", false);
    ASSERT_TRUE(until([] { return canTap("btn_guest_login"); }));
    tap("btn_guest_login");
    EXPECT_THAT(shown(), Contains("decide"));
    // Backing out of the warning doesn't accept it: the login must ask again at the next tap,
    // which is why "btn_ok" follows there.
    backKey();
    tap("btn_guest_login");
    tap("btn_ok");
    EXPECT_TRUE(Hands::find("instLoading")) << "the login must show that it is in progress";
    ASSERT_TRUE(untilShown("frame"));
    EXPECT_FALSE(SOControl::isFirstGuest());
}

TEST_F(Editions, GameServicesIdentifyPlayersWithoutAnAccount)
{
    GameServices::sign_in = [](const auto& answered) { answered(true, "g-123"); };
    for (const std::string account : {"", "a-1"}) {
        start();
        // Has to be set between the start and the sign-in's effect, which is checked once the
        // title is ready. An account that exists must win over the id of the game services.
        GameData::prop.uid2 = account;
        ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
        EXPECT_EQ(GameData::prop.uid2, account.empty() ? "g-123" : account);
    }
}

TEST_F(Editions, AchievementsOfReachedLevelsAreUnlocked)
{
    // Static, because the hooks below have no captures, and because they stay set after the test,
    // when a local variable would be gone.
    static std::vector<std::string> calls;
    GameServices::sign_in = [](const auto& answered) { answered(true, "g-123"); };
    GameServices::unlock = [](const std::string& id) { calls.push_back(id); };
    GameServices::show_achievements = [] { calls.emplace_back("list"); };
    // Must be set before the start. The fixture doesn't reset it, so the test clears it at the
    // end.
    Setting::ACHIEVEMENT_IDS = "level5,level10,level15,level20";
    start();
    login();
    ASSERT_EQ(GameData::player->level, 16);
    tap("btn_achieve");
    // At level 16, the first three levels are reached and the fourth is not. The unlocking has to
    // come before the list is shown, so that the list is up to date.
    EXPECT_THAT(calls, testing::ElementsAre("level5", "level10", "level15", "list"));
    Setting::ACHIEVEMENT_IDS.clear();
}

TEST_F(Editions, PurchasesAreCreditedOnce)
{
    login();
    const int before = GameData::player->cash;
    const auto product = IapLogic::iap_map.at("cash300");
    ASSERT_TRUE(until([&] { return product->displayMoney == "₩3,300"; })) << "the price must come from the store";
    IapLogic::purchase(product);
    ASSERT_TRUE(until([&] { return GameData::player->cash == before + 300; }));

    // The player has paid, but the server refuses to credit the purchase.
    spoil("game/iap/doIap", "answer", 1, "<r><message type='2'>invalid_access</message></r>");
    IapLogic::purchase(product);
    ASSERT_TRUE(untilShown("simple"));
    // The refused purchase is paid but brings nothing yet.
    EXPECT_EQ(GameData::player->cash, before + 300);
    // Looks for purchases that the store still holds as unfinished, and credits this one.
    IapLogic::checkConsume();
    ASSERT_TRUE(until([&] { return GameData::player->cash == before + 600; }));
    ASSERT_TRUE(untilAsked("store/consume"));
    // By now the store has been told that the purchase is used up. Another look must find nothing
    // to credit, so the sum stays at 600 more.
    IapLogic::checkConsume();
    ASSERT_TRUE(untilAsked("store/owned"));
    EXPECT_EQ(GameData::player->cash, before + 600);
}

TEST_F(Editions, PurchaseWithoutAStoreFails)
{
    login();
    // Done after the login, so that the login still has its settings and only the purchase has to
    // cope without them.
    Settings::property = {};
    Billing::start("", "");
    IapLogic::purchase(IapLogic::iap_map.at("cash300"));
    ASSERT_TRUE(untilShown("simple")) << "the player must be told, without a loading cover";
}

TEST_F(Editions, AnalyticsReportStartsAndPurchases)
{
    std::vector<Analytics::Hit> hits;
    Analytics::send = [&](const std::string&, const Analytics::Hit& hit) { hits.push_back(hit); };
    GoogleAnalytics::init();
    EXPECT_EQ(hits.size(), 3u) << "the start is reported to each tracker";
    // Prepares the product for the report. The hits are cleared after it, so that only those of
    // the purchase itself are counted.
    InterDevice::call_google_analytics_set_objectIap.update("cash300", "store.cash300");
    hits.clear();
    InterDevice::call_google_analytics_send_commerceActionTracker.update("cash300", "store.cash300");
    // Twice as many as at the start. The last of them must carry the price and the store's name
    // for the product.
    ASSERT_EQ(hits.size(), 6u);
    EXPECT_EQ(hits.back()["revenue"], "2.6");
    EXPECT_EQ(hits.back()["id"], "store.cash300");
}

TEST(SettingsFile, MistakesAreNamed)
{
    const std::string file = testing::TempDir() + "settings" + std::to_string(::getpid()) + ".json";
    for (const auto& [content, reason] :
         std::map<std::string, std::string>{{"{", "line 1"},
                                            {"{\n\"provider\": \"a\"\n\"extra1\": \"b\"}", "line 3"},
                                            {"[]", "no JSON object"},
                                            {R"({"login_ulr": ""})", "login_ulr"},
                                            {R"({"IS_IOS": "yes"})", "true or false"},
                                            {R"({"VERSION": 1})", "text"}}) {
        std::ofstream(file) << content;
        try {
            Settings::load(file);
            // Reached only if the faulty file was accepted.
            ADD_FAILURE() << content;
        } catch (const std::exception& error) {
            EXPECT_THAT(error.what(), HasSubstr(reason));
        }
    }
    std::filesystem::remove(file);
    // The settings are global, and this test has no fixture that would replace them.
    Settings::property = {};
}

} // namespace
