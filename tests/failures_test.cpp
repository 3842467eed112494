// Tests of the messages about network errors. A message must never be wrong about whether an action was carried out.

#include <gmock/gmock.h>

#include <algorithm>
#include <set>
#include <sstream>

#include "Hands.h"
#include "OnlineTest.h"
#include "game/Setting.h"
#include "game/data/AttackData.h"
#include "game/data/ClanData.h"
#include "game/data/Conquest.h"
#include "game/data/FriendData.h"
#include "game/data/GameData.h"
#include "game/data/GuildData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/PlayerData.h"
#include "game/data/PvpData.h"
#include "game/data/RaidData.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Player.h"
#include "game/data/model/ItemModel.h"
#include "game/display/GameView.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/display/wordsOn.h"
#include "game/logic/AttackLogic.h"
#include "game/logic/CashLogic.h"
#include "game/logic/ClanLogic.h"
#include "game/logic/DungeonLogic.h"
#include "game/logic/EquipLogic.h"
#include "game/logic/EventLogic.h"
#include "game/logic/FriendLogic.h"
#include "game/logic/GachaLogic.h"
#include "game/logic/GameServer.h"
#include "game/logic/GuildLogic.h"
#include "game/logic/GuildWarLogic.h"
#include "game/logic/HeroLogic.h"
#include "game/logic/ItemLogic.h"
#include "game/logic/MailLogic.h"
#include "game/logic/PlayerLogic.h"
#include "game/logic/PvpLogic.h"
#include "game/logic/RaidLogic.h"
#include "game/logic/TownLogic.h"
#include "game/logic/VipLogic.h"
#include "lib/L.h"
#include "platform/Embedded.h"

namespace {

using testing::AllOf;
using testing::AnyOf;
using testing::HasSubstr;
using testing::Matches;
using testing::Not;

struct Deed {
    const char* path;
    std::function<void()> act;
    std::vector<const char*> in = {};               ///< the game state that the action needs
    std::vector<std::function<void()>> before = {}; ///< what the player does before the action
};

class Failures : public OnlineTest {
public:
    using OnlineTest::set;

protected:
    Failures() { login(); }

    /// Begins a new game in the state that `deed` needs, and closes old messages. The player gets a new id, because the
    /// old id may still belong to a guild.
    void begin(const Deed& deed)
    {
        static int number = 2000;

        beginAs("returning");
        set("player.id=" + std::to_string(++number));
        for (const char* change : deed.in) set(change);
        bool is_in = false;
        GameServer::userLogin([&] { is_in = true; });
        ASSERT_TRUE(until([&] { return is_in; }));
        for (const auto& step : deed.before) {
            step();
            waitForCover();
        }
        clear();
        ask("done");
    }

    void clear()
    {
        waitForCover();
        seconds(3); // until the toasts have faded
        while (shown().back() == "levelup_dialog") backKey();
        for (const std::string& key : shown())
            if (GameView::chkPopupDup(key)) GameView::unloadPopupByKey(key);
        waitForCover();
    }

    /// Returns the texts of all popups and toasts.
    static std::string told()
    {
        std::string words;
        for (const View* view : Hands::shownViews())
            if (dynamic_cast<const Popup*>(view)) words += wordsOn(*view);
        return words;
    }

    static int timesOf(const std::string& path)
    {
        std::istringstream done(ask("done"));
        int count = 0;
        for (std::string line; std::getline(done, line);) count += line == path;
        return count;
    }

    /// Returns the texts of the server's refusals.
    static const std::set<std::string>& refusals()
    {
        static const auto all = [] {
            constexpr std::string_view prefix = "UI_CONST_MESSAGE_TEXT_MSG_";
            std::istringstream lines{std::string(*Embedded::find("language/en.txt"))};
            std::set<std::string> texts;
            for (std::string line; std::getline(lines, line, '\t');)
                if (line.starts_with(prefix)) texts.insert(L::g(line.substr(0, line.find(' '))));
            // This text isn't always a refusal: it also appears when the player has left a guild.
            texts.erase(L::g("UI_CONST_MESSAGE_TEXT_MSG_no_longer_member"));
            return texts;
        }();
        return all;
    }

    struct Fault {
        std::string kind, answer = ""; ///< arguments of `spoil()`; see Spoiler.h
    };
    void playWith(const std::vector<Fault>& faults);

    /// Tries an action whose answer is lost, and retries.
    void loseAnswer(const Deed& deed)
    {
        spoil(std::string("game/") + deed.path, "lost");
        deed.act();
        ASSERT_TRUE(untilShown("connect"));
        tap("btn_ok");
        waitForCover();
    }

    static void expectNoRefusal()
    {
        const std::string words = told();
        for (const std::string& refusal : refusals()) EXPECT_THAT(words, Not(HasSubstr(refusal + "\n")));
    }
};

void found()
{
    static int guilds = 0;
    GuildLogic::makeGuild("Lions " + std::to_string(++guilds), "", "", 10000, {});
}

void search()
{
    GuildLogic::requestListByName("Riverfolk");
}
void join()
{
    GuildLogic::join(GuildData::search_list.front()->id, "", {});
}

void loadConquest()
{
    GuildWarLogic::getGcqMainInfo(GameData::guildwar);
}
void enterConquest()
{
    GuildWarLogic::doAuth(GameData::guildwar, {});
}
void joinConquest()
{
    GuildWarLogic::doJoin(GameData::guildwar);
}

int anotherMember()
{
    for (const auto& member : GuildData::member_list)
        if (member->player_id != GameData::player->id) return member->player_id;
    return 0;
}

std::function<void()> has(const char* change)
{
    return [change] { Failures::set(change); };
}

/// Simulates the login of another guild member, who then has a gift for the player.
void greet()
{
    Failures::set("guild_member." + std::to_string(anotherMember()) + ".comes=0");
}

void rank(int player_id, int grade)
{
    Failures::set("guild_member." + std::to_string(player_id) + ".grade=" + std::to_string(grade));
}

/// Makes the player the guild's master, and another member the vice master.
void lead()
{
    rank(GameData::player->id, GuildMember::Master);
    rank(anotherMember(), GuildMember::Vice);
}

/// Makes the player the vice master, under a master who hasn't logged in for years.
void follow()
{
    rank(GameData::player->id, GuildMember::Vice);
    Failures::set("guild_member." + std::to_string(anotherMember()) + ".last_login_at=1");
}

void earnBuff()
{
    Failures::set("guild." + std::to_string(GameData::player->guild_id) + ".buf_count=1");
}

void foundAsFan()
{
    Setting::IS_OSTREL = true;
    found();
    Setting::IS_OSTREL = false;
}

Battle begun;

std::function<void()> fights(Battle::Kind kind)
{
    return [kind] {
        AttackLogic::defenceStart({kind, 1, 1}, 0, {},
                                  [](const Battle& battle, const Element&, const Element&) { begun = battle; });
    };
}

void win()
{
    AttackLogic::defenceEnd(begun, 1, "", {});
}

/// Leaves only the weakest hero in the squad, so that the player loses every battle: even the weakest opponents have
/// eight times the power.
void weaken()
{
    Failures::set("player_pvp.hero1=401");
    for (const char* place : {"2", "3", "4", "5"}) Failures::set("player_pvp.hero" + std::string(place) + "=0");
}

void callFriends()
{
    FriendLogic::reqMirrinListOpen({});
}

const bean::MirrinFriend& aFriend()
{
    return *FriendData::getAllFriendList().front();
}

const std::vector<Deed>& deeds()
{
    static constexpr const char* all_stars = "section.1.stage_reward=33333333333333333333";
    static const std::vector<Deed> all = {
        {"hero/doEquip", [] { HeroLogic::equip(211, 1005); }},
        {"hero/doUnequip", [] { HeroLogic::unequip(211, 1); }},
        {"hero/doAutoEquip", [] { HeroLogic::autoEquip(307); }},
        {"hero/doUnequipAll", [] { HeroLogic::unequipAll(111); }},
        {"hero/doFire", [] { HeroLogic::fire(403); }},
        {"hero/doRebirth", [] { HeroLogic::rebirth(201, {401}, {}); }},
        {"hero/doUpgrade", [] { HeroLogic::upgrade(111, 2, {}); }},
        {"hero/pub/doHire", [] { HeroLogic::hire(1); }},
        {"hero/pub/doRareSummon", HeroLogic::recruitFriend},
        {"hero/pub/doRareSummon", HeroLogic::recruitRecruit3Check},
        {"hero/train/doTrain", [] { HeroLogic::train(107, 1); }},
        {"hero/train/doTrainStop",
         [] { HeroLogic::trainStop(107); },
         {"hero.107.train_type=1", "hero.107.train_remain=390"}},
        {"hero/train/doTrainComplete",
         [] { HeroLogic::trainComplete(107); },
         {"hero.107.train_type=1", "hero.107.train_remain=0"}},
        {"hero/train/doTrainInstant", [] { HeroLogic::trainInstant(107); }},
        {"hero/train/doTrainInstantAuto", [] { HeroLogic::trainInstantAuto(107, {}, {}); }},
        {"hero/train/doTrainAccelerate", [] { HeroLogic::trainAccelerate(); }, {"player_hero.trainup_remain=2700"}},
        {"equip/doUpgrade", [] { EquipLogic::upgradeItemCheck(1005, false); }},
        {"equip/doUpgradeAccelerate",
         [] { EquipLogic::upgradeAccelerate(); },
         {"player_equip.upgrade_delay_remain=900"}},
        {"equip/doEnhance", [] { EquipLogic::enhance(1004, 1009); }},
        {"imbue/doImbue", [] { EquipLogic::imbue(1003); }, {"equip.1003.level=45"}},
        {"imbue/doAccelerate", EquipLogic::imbueAccelerate, {"player_equip.imbue_delay_remain=900"}},
        {"equip/doSell", [] { EquipLogic::sell(1006); }},
        {"item/doSell", [] { ItemLogic::sell(1, 2); }},
        {"item/doSellMulti",
         [] {
             ItemLogic::sellMulti({2, 3});
         }},
        {"item/doCompose", [] { ItemLogic::compose(2031); }},
        {"item/doPackage", [] { ItemLogic::openPackage(31); }},
        {"item/doBuy", [] { ItemLogic::buy(1, 1, ItemData::getModel(1)->sell_value); }},
        {"item/doGacha", [] { GachaLogic::gacha(1, 1, {}); }},
        {"defence/doDeploy",
         [] {
             AttackLogic::deploy(2, {111, 411, 211, 309}, {1, 1, 1, 1, 0, 0, 0, 0}, [] {});
         }},
        {"defence/doFastAttack",
         [] {
             AttackLogic::fastAttack({Battle::Stage, 1, 1}, 1);
         },
         {"player.fast_attack=0"}},
        {"defence/doFastDefence",
         [] {
             AttackLogic::fastDefence({Battle::Stage, 1, 1}, 1);
         },
         {"item.3.item_id=5"}},
        {"defence/doGetSectionReward", [] { AttackLogic::getSectionReward(1, 1); }},
        {"defence/doGetSectionReward2", [] { AttackLogic::getSectionReward(1, 3); }, {all_stars}},
        {"defence/doGetStageCardReward1", [] { AttackLogic::getCardReward2([] {}, [] {}); }, {"cards.card2=i1*1"}},
        {"defence/doGetStageCardReward2", [] { AttackLogic::getCardReward3([] {}, [] {}); }, {"cards.card3=i1*1"}},
        {"defence/doDefence", fights(Battle::Stage)},
        {"defence/doDefenceEnd", win, {}, {fights(Battle::Stage)}},
        // The same battle, but paid with a potion, because the player has no action points (`ap`)
        {"defence/doDefenceEnd", win, {"player.ap=0"}, {fights(Battle::Stage)}},
        {"defence/doAhDefence", fights(Battle::Advanced), {all_stars}},
        {"defence/doAhDefenceEnd", win, {all_stars}, {fights(Battle::Advanced)}},
        {"town/doNormalTax", TownLogic::doNormalTax},
        {"town/doNormalTaxAccelerate", [] { TownLogic::doNormalTaxCollInit(); }, {"player_tax.normal_remain=2700"}},
        {"town/doRareTax", [] { TownLogic::doRareTax(); }},
        {"town/doAttendance", [] { TownLogic::doAttendance({}); }},
        {"auth/doRegister", [] { GameServer::registerName("Rowan", [] {}); }, {"player.name="}},
        {"player/doChkLoginRewardChk", PlayerLogic::reqChkLoginReward},
        {"vip/doGetDailyReward", VipLogic::doGetDailyVipReward},
        {"vip/doGetVipReward", [] { VipLogic::doGetReachVipReward(2); }},
        {"player/getEventFirstReward", PlayerLogic::getEventFirstReward, {"player.event_remain=0"}},
        {"player/getGoldenReward",
         PlayerLogic::getGoldenEventReward,
         {"player.golden_chk=1", "player.golden_remain=0"}},
        {"player/doCouponEvent", [] { PlayerLogic::reqCoupon(1, "FIVESTARS"); }},
        {"event/doGetToastReward", PlayerLogic::reqToast},
        {"iap/doGetCashEvent", PlayerLogic::reqCashEvent, {"player_cash_event.acc_cash=9999"}},
        {"iap/doPremium",
         [] { CashLogic::doPremium(CashLogic::Premium1, {}); },
         {"premium.key=premium1", "premium.possible=1", "premium.cash=50"}},
        {"pvp/squad/doAddSquad", [] { PvpLogic::addSquad(4, 107); }},
        {"pvp/squad/doBreakSquad", PvpLogic::clearSquad},
        {"pvp/squad/doAutoSquad", PvpLogic::autoSquad},
        {"pvp/ranking/doBattle",
         [] { PvpLogic::rankingBattle(PvpData::ranking_player_list.front()->id, {}); },
         {},
         {PvpLogic::getBattleList}},
        {"pvp/ranking/doGetLeagueReward", PvpLogic::getLeagueReward, {"player.league_reward_remain=0"}},
        {"pvp/market/doBuy", [] { PvpLogic::doBuyMarketPvpItem(101, 1, 8); }, {"item.17.count=50"}},
        {"rune/doEquipRune", [] { PvpLogic::doEquipRune(12, 3); }},
        {"rune/doClearRuneEquip", PvpLogic::doClearRuneEquip},
        {"rune/doCompose", [] { PvpLogic::doUpgradeRune(61, 1); }},
        {"dungeon/doDungeonBattle", [] { DungeonLogic::dungeonBattle(1); }},
        {"raid/doBattle", [] { RaidLogic::onRaidBattle({}); }, {"raid.phase=boss"}},
        {"raid/doGetReward", [] { RaidLogic::getRaidReward(1); }, {"raid_player.reward_one=3"}},
        {"mail/doGetReward", [] { MailLogic::rewardMail(1); }, {}, {MailLogic::reqMailList}},
        {"mail/doDelOne", [] { MailLogic::deleteMail(2); }, {}, {MailLogic::reqMailList}},
        {"mail/doReadAll", MailLogic::readAllMail, {}, {MailLogic::reqMailList}},
        {"mail/doDelAll", MailLogic::deleteAllMail, {"mail.2.read_chk=1"}, {MailLogic::reqMailList}},
        {"mail/doSendMail", [] { MailLogic::sendMail("Hello", "SwiftFox", "How are you?", {}); }},
        {"guild/doMakeGuild", found},
        {"guild/doModGuild", [] { GuildLogic::modifyGuild("", "Brave", "Welcome", {}); }, {}, {found}},
        {"guild/doSendInviteMsg", [] { GuildLogic::inviteUser("SwiftFox", {}); }, {}, {found}},
        {"guild/doBreak", GuildLogic::doBreak, {}, {found}},
        {"guild/doJoin", join, {}, {search}},
        {"guild/doExit", GuildLogic::doExit, {}, {search, join}},
        {"guild/doSendGift", [] { GuildLogic::doSendGift(anotherMember()); }, {}, {search, join}},
        {"guild/doMakeClanGuild", foundAsFan},
        {"guild/doGetRecv",
         [] { GuildLogic::doGetGift(anotherMember()); },
         {},
         {search, join, greet, GuildLogic::requestCurrGuild}},
        {"guild/getReward", GuildLogic::getReward, {}, {search, join, has("player_guild.reward=1")}},
        {"guild/doUpgrade",
         [] { GuildLogic::doUpgrade(GuildData::member_list.back()->player_id); },
         {},
         {search, join, lead}},
        {"guild/doDegrade", [] { GuildLogic::doDowngrade(anotherMember()); }, {}, {search, join, lead}},
        {"guild/doExile", [] { GuildLogic::doExile(anotherMember()); }, {}, {search, join, lead}},
        {"guild/doAuth", [] { GuildLogic::doAuth(anotherMember()); }, {}, {search, join, lead}},
        {"guild/doAuthSe", [] { GuildLogic::doAuthSe(anotherMember()); }, {}, {search, join, follow}},
        {"cq/getCqReward",
         GuildWarLogic::getCqReward,
         {"conquest.phase=open"},
         {search, join, loadConquest, enterConquest, joinConquest, has("conquest.phase=reward")}},
        {"mirrin/doGetGift", [] { FriendLogic::doRecv(aFriend()); }, {}, {callFriends}},
        {"mirrin/doGift", [] { FriendLogic::doGift(aFriend()); }, {}, {callFriends}},
        {"mirrin/doInvite", [] { FriendLogic::doInvite(aFriend()); }, {}, {callFriends}},
        {"mirrin/doGetInviteReward",
         [] { FriendLogic::doInviteReward(1); },
         {"player_mirrin.invite_count=10"},
         {callFriends}},
        {"mirrin/doBuy", [] { FriendLogic::buy(1, 1, 15); }, {"player_mirrin.friend_point=900"}, {callFriends}},
        {"ostrel/doAttendance", ClanLogic::doAttendance, {"player.broadcasts=1"}},
        {"ostrel/doBuf", [] { ClanLogic::doBuf(1); }, {}, {found, earnBuff}},
        {"ostrel/chkAndChangeGuild", ClanLogic::chkAndChange, {"player.broadcasts=1"}, {found}},
        {"ostrel/doVellocIns", PlayerLogic::reqVellNew},
        {"ostrel/doVellocExe", PlayerLogic::reqVellIng},
        {"ostrel/changeNotice", [] { ClanLogic::reqChangeNotice("Hello", {}); }, {"player.broadcasts=1"}},
    };
    return all;
}

/// Spoils the answer to each action with one of the `faults`, in turn. The player answers the retry popup after five
/// seconds. The server must carry out each action exactly once, unless a repetition costs the player nothing. No
/// message may be a refusal, or claim that a failed request was carried out.
void Failures::playWith(const std::vector<Fault>& faults)
{
    static const std::set<std::string> costs_nothing_more = {
        "defence/doDefence",    "defence/doAhDefence",    "defence/doDeploy",          "town/doAttendance",
        "pvp/squad/doAddSquad", "pvp/squad/doBreakSquad", "pvp/squad/doAutoSquad",     "mail/doDelAll",
        "guild/doModGuild",     "ostrel/changeNotice",    "guild/doDegrade",           "ostrel/chkAndChangeGuild",
        "ostrel/doVellocIns",   "ostrel/doVellocExe",     "player/doChkLoginRewardChk"};

    std::size_t number = 0;
    for (const Deed& deed : deeds()) {
        const auto& [kind, answer] = faults[number++ % faults.size()];
        const bool is_done = kind == "lost";
        SCOPED_TRACE(deed.path + (": " + kind) + answer);
        ASSERT_NO_FATAL_FAILURE(begin(deed));
        spoil(std::string("game/") + deed.path, kind, 1, answer);
        deed.act();
        waitForCover();
        const std::string question = shown().back();
        EXPECT_THAT(question, AnyOf("connect", "decide"))
            << "a question about the retry is expected, but the player reads " << told();
        if (question != "connect" && question != "decide") continue;
        seconds(5);
        tap(is_done && question == "decide" ? "btn_cancel" : "btn_ok");
        waitForCover();
        const int times = timesOf(deed.path);
        EXPECT_TRUE(times == 1 || (times == 2 && costs_nothing_more.contains(deed.path))) << times << ": " << told();
        expectNoRefusal();
        if (!is_done) EXPECT_THAT(told(), Not(HasSubstr("before the connection was lost")));
        expectSameAsServer(deed.path);
    }
}

TEST_F(Failures, FailedRequestsAreNotShownAsSuccess)
{
    playWith({{"status"},
              {"cut"},
              {"nothing"},
              {"answer", "Service temporarily unavailable"},
              {"answer", "<html><body>Please sign in.</body></html>"}});
}

TEST_F(Failures, LostAnswersAreNotShownAsRefusals)
{
    playWith({{"lost"}});
}

/// An action is carried out, but its answer is lost. The screen that started the action must then continue as usual.
/// Otherwise, a new player couldn't leave the page where players choose a name, or a series of enhancements would stop.
TEST_F(Failures, ScreenGoesOnAfterALostAnswer)
{
    static int went_on, gave_up;
    const std::function<void()> goOn = [] { ++went_on; }, giveUp = [] { ++gave_up; };
    const Deed all[] = {
        {"auth/doRegister", [=] { GameServer::registerName("Rowan", goOn); }, {"player.name="}},
        {"guild/doJoin", [=] { GuildLogic::join(GuildData::search_list.front()->id, "", goOn); }, {}, {search}},
        {"guild/doMakeGuild", [=] { GuildLogic::makeGuild("Night Owls", "", "", 10000, goOn); }},
        {"equip/doUpgeadeAuto",
         [=] {
             EquipLogic::upgradeAuto(1005, false, {[=](bool, bool) { goOn(); }, giveUp});
         }},
        {"hero/train/doTrainInstantAuto",
         [=] {
             HeroLogic::trainInstantAuto(
                 107, [=](const Learnt& learnt, bool) { (learnt.exp > 0 ? goOn : giveUp)(); }, giveUp);
         }},
        {"hero/doRebirth", [=] { HeroLogic::rebirth(201, {401}, [=](const auto&) { goOn(); }); }},
        {"defence/doGetStageCardReward1", [=] { AttackLogic::getCardReward2(goOn, giveUp); }, {"cards.card2=i1*1"}}};
    for (const Deed& deed : all) {
        SCOPED_TRACE(deed.path);
        ASSERT_NO_FATAL_FAILURE(begin(deed));
        went_on = gave_up = 0;
        loseAnswer(deed);
        EXPECT_EQ(went_on, 1);
        EXPECT_EQ(gave_up, 0);
    }
}

/// After a lost answer, the client logs in again. This renews the player's data, but not friends, fan clans, raids and
/// events. Their buttons must close, too, if the server has carried out the action.
TEST_F(Failures, ButtonsOfDoneActionsAreClosed)
{
    const struct {
        Deed deed;
        std::function<bool()> is_open;
    } all[] = {{{"mirrin/doGift", [] { FriendLogic::doGift(aFriend()); }, {}, {callFriends}},
                [] { return aFriend().gift_remain.count == 0; }},
               {{"ostrel/doAttendance", ClanLogic::doAttendance, {"player.broadcasts=1"}, {ClanLogic::reqClanInfoOnly}},
                [] { return ClanData::myClan->attendance == 0; }},
               {{"raid/doGetReward",
                 [] { RaidLogic::getRaidReward(1); },
                 {"raid_player.reward_one=3"},
                 {RaidLogic::raidPlayerInfo}},
                RaidData::IsBeRewardNormalBossRaid},
               {{"event/doGetReward",
                 [] { EventLogic::getEventReward(1); },
                 {},
                 {has("event_player.point=5000"), has("event_player.event_remain=0"), EventLogic::getEventinfo}},
                [] { return AttackData::getEventPlayer(1)->status == 0; }},
               {{"item/doGachaEventReward",
                 [] { ItemLogic::doGachaEventReward(GameData::player_gacha->id); },
                 {"player_gacha.point=1000"},
                 {ItemLogic::reqGachaPageOnly}},
                [] { return GameData::player_gacha->buy_count == 0; }},
               {{"item/doGacha", [] { GachaLogic::gacha(1, 1, {}); }, {}, {ItemLogic::reqGachaPageOnly}},
                [] { return GameData::player_gacha->point == 0; }},
               {{"iap/doGetCashEvent",
                 PlayerLogic::reqCashEvent,
                 {"player_cash_event.acc_cash=9999"},
                 {CashLogic::reqPremiumOnly}},
                [] { return PlayerData::player_cash_event->get_reward1 == 0; }},
               {{"cq/getCqReward",
                 GuildWarLogic::getCqReward,
                 {"conquest.phase=open"},
                 {search, join, loadConquest, enterConquest, joinConquest, has("conquest.phase=reward"),
                  GuildWarLogic::reqAddInfo}},
                [] { return GameData::player->cq_reward == 0; }}};
    for (const auto& row : all) {
        SCOPED_TRACE(row.deed.path);
        ASSERT_NO_FATAL_FAILURE(begin(row.deed));
        EXPECT_TRUE(row.is_open());
        loseAnswer(row.deed);
        EXPECT_TRUE(until([&] { return !row.is_open(); }));
    }
}

/// The player comes back after hours. The session has expired, and the login shows that points have come back
/// meanwhile. The message about a gift may tell only what the gift has brought.
TEST_F(Failures, GiftsTellOnlyWhatTheyHaveBrought)
{
    const struct {
        std::string path;
        const char* meanwhile;
        testing::Matcher<std::string> tells;
    } all[] = {
        {"guild/doSendGift", "player.ap=999", HasSubstr("action points are full")},
        {"guild/doGetRecv", "player_mirrin.friend_point=50", HasSubstr("friend points +10")},
        {"mirrin/doGift", "player.bp=999", HasSubstr("battle points are full")},
        {"mirrin/doGetGift", "player_mirrin.friend_point=50", HasSubstr("friend points +10")},
        {"mirrin/doInvite", "player_mirrin.friend_point=2000", AllOf(HasSubstr("Invited"), Not(HasSubstr("You get")))}};
    for (const auto& [path, meanwhile, tells] : all) {
        SCOPED_TRACE(path);
        const Deed& deed = *std::ranges::find(deeds(), path, &Deed::path);
        ASSERT_NO_FATAL_FAILURE(begin(deed));
        set(meanwhile);
        spoil("game/" + path, "answer", 1, session_expired);
        deed.act();
        EXPECT_TRUE(until([&, &tells = tells] { return Matches(tells)(told()); })) << told();
    }
}

/// The connection breaks when the player ends a cooldown with an hourglass. At the retry, the cooldown is over.
TEST_F(Failures, ARetryWastesNoHourglass)
{
    for (const char* habits : {"strict", ""})
        for (const std::string page : {"hero/train/doTrainAccelerate", "town/doNormalTaxAccelerate"}) {
            const bool trains = page.starts_with("hero");
            const std::string rest = trains ? "player_hero.trainup_remain=" : "player_tax.normal_remain=";
            behave(habits);
            ASSERT_NO_FATAL_FAILURE(begin({.in = {(rest + "2700").c_str()}}));
            const int hourglasses = ItemData::getItemCountByKey("Accelerate");
            spoil("game/" + page, "status");
            if (trains)
                HeroLogic::trainAccelerate();
            else
                TownLogic::doNormalTaxCollInit();
            ASSERT_TRUE(untilShown("connect"));
            set(rest + "0");
            tap("btn_ok");
            waitForCover();
            EXPECT_EQ(ItemData::getItemCountByKey("Accelerate"), hourglasses) << page << habits;
        }
}

/// The gift arrives, but the client can't reload what the player owns: the connection breaks, or the server refuses.
TEST_F(Failures, GiftIsToldWithoutTheReload)
{
    const Deed deed{.in = {"player_cash_event.acc_cash=9999"}, .before = {CashLogic::reqPremiumOnly}};
    for (const std::string refusal : {"", "<r><message type='2'>invalid_access</message></r>"}) {
        SCOPED_TRACE(refusal);
        ASSERT_NO_FATAL_FAILURE(begin(deed));
        spoil("game/auth/UserLogin", refusal.empty() ? "lost" : "answer", 9, refusal);
        PlayerLogic::reqCashEvent();
        ASSERT_TRUE(untilShown("simple"));
        EXPECT_THAT(told(), AllOf(HasSubstr("The reward is yours"), Not(HasSubstr("can't be done"))));
        set("item.1.count=77"); // stands for the new hero, whom the local server's answer contains already
        EXPECT_TRUE(until([] { return ItemData::getItemCountByKey("ApPotion") == 77; }))
            << "the reload must follow when the connection is back";
    }
}

/// The answer with a battle's result is lost. The message may name the winner only if the client can find
/// out who has won.
TEST_F(Failures, LostBattleIsToldAsItEnded)
{
    static int raids;
    const struct {
        Deed deed;
        testing::Matcher<std::string> told;
    } all[] = {{{"pvp/ranking/doBattle",
                 [] { PvpLogic::rankingBattle(PvpData::ranking_player_list.front()->id, {}); },
                 {},
                 {weaken, PvpLogic::getBattleList}},
                AllOf(HasSubstr("Defeat"), Not(HasSubstr("Victory")))},
               {{"dungeon/doDungeonBattle", // this floor is already won, so the client can't find out who won this time
                 [] { DungeonLogic::dungeonBattle(1); },
                 {"dungeon_player.last=3"},
                 {[] { DungeonLogic::reqDungeonMain(); }}},
                AllOf(HasSubstr("was fought"), Not(HasSubstr("Defeat")), Not(HasSubstr("Victory")))},
               {{"raid/doBattle",
                 [] {
                     raids = RaidData::raid.answers;
                     RaidLogic::onRaidBattle({});
                 },
                 {"raid.phase=boss"}},
                HasSubstr("was fought")}};
    for (const auto& [deed, what] : all) {
        SCOPED_TRACE(deed.path);
        ASSERT_NO_FATAL_FAILURE(begin(deed));
        loseAnswer(deed);
        EXPECT_THAT(told(), what);
    }
    EXPECT_GT(RaidData::raid.answers, raids) << "the boss must have lost health";
}

/// Without enemies, the player would win immediately. Without towers, the player couldn't win.
TEST_F(Failures, BattleWithFaultyDataDoesNotBegin)
{
    const std::string enemies = "<script>1,1|24,1,1</script>", heroes = "<hero_list><hero><idx>1</idx>",
                      tower = "<hero_type>Dark</hero_type><sub_type>1</sub_type><tower_level>1</tower_level>",
                      strength = "<atk>9</atk><speed>9</speed><range>9</range>", end = "</hero></hero_list>",
                      usable = heroes + tower + strength + end;
    const std::pair<std::string, const char*> answers[] = {
        {"<script/>" + usable, "no enemy comes"},
        {"<script>1,1|</script>" + usable, "no enemy comes"},
        {"<script>24,1,1</script>" + usable, "no enemy comes"},
        {"<script><l>24</l></script>" + usable, "no enemy comes"},
        {"<script>1,1|24,9999,1</script>" + usable, "unknown enemy 9999"},
        {"<script>1,1|24,1,99</script>" + usable, "the map has no route 99"},
        {enemies, "no hero can fight"},
        {enemies + heroes + strength + end, "no tower fits"},
        {enemies + heroes + tower + end, "its atk, speed or range is 0"},
        {enemies + "<hero_list><hero>" + tower + strength + end, "no tower place"},
        {enemies + usable, ""}};
    const int points = GameData::player->ap;
    for (const auto& [answer, reason] : answers) {
        SCOPED_TRACE(answer);
        const bool is_faulty = *reason;
        int begun = 0;
        set("player.ap=" + std::to_string(points - 1)); // the server has taken the price, and returns it at the login
        set("battle.did=1");
        set("battle.ap=1");
        spoil("game/defence/doDefence", "answer", 1, "<r><did>1</did>" + answer + "</r>");
        AttackLogic::defenceStart({Battle::Stage, 1, 1}, 0, {},
                                  [&](const Battle&, const Element&, const Element&) { ++begun; });
        ASSERT_TRUE(until([&] { return begun > 0 || canTap("btn_ok"); }));
        EXPECT_EQ(begun, is_faulty ? 0 : 1);
        if (!is_faulty) continue;
        EXPECT_EQ(shown().back(), "simple");
        EXPECT_TRUE(hasLogged(reason));
        tap("btn_ok");
        waitForCover();
        EXPECT_EQ(GameData::player->ap, points);
    }
}

/// The player deletes a letter, but the request fails. The server refuses the retry, because the session has expired in
/// the meantime. The client must not take this refusal as proof that the letter is already deleted.
TEST_F(Failures, ExpiredSessionIsNoProofOfAnAction)
{
    begin({"mail/doDelOne", {}, {}, {MailLogic::reqMailList}});
    spoil("game/mail/doDelOne", "status");
    MailLogic::deleteMail(2);
    ASSERT_TRUE(untilShown("connect"));
    spoil("game/mail/doDelOne", "answer", 1, session_expired);
    tap("btn_ok");
    waitForCover();
    EXPECT_EQ(timesOf("mail/doDelOne"), 1) << told();
}

/// While the player is asked whether to retry an action, the next action must wait. To find out whether the first
/// action was carried out, the client compares the player's gold and items, which the next action would change.
TEST_F(Failures, NextActionWaitsForTheRetry)
{
    spoil("game/item/doBuy", "status");
    const int potions = ItemData::getItemCountByKey("ApPotion"), price = ItemData::getModel(1)->sell_value;
    ItemLogic::buy(1, 1, price);
    ASSERT_TRUE(untilShown("connect"));
    SimplePopup::load("news");
    ItemLogic::sell(2, 1);
    EXPECT_EQ(shown().back(), "connect") << "the retry popup must be on top again";
    tap("btn_ok");
    waitForCover();
    EXPECT_EQ(ItemData::getItemCountByKey("ApPotion"), potions + 1);
    EXPECT_THAT(told(), Not(HasSubstr("before the connection was lost")));
    const std::string done = ask("done");
    EXPECT_LT(done.find("item/doBuy"), done.find("item/doSell"));
    expectSameAsServer("both");
}

/// Lets the player wait for the next taxes, and takes the hourglasses that would end the wait.
void mustBuyAnHourglass()
{
    Failures::set("player_tax.normal_remain=2700");
    Failures::set("item." + std::to_string(ItemData::getItemByKey("Accelerate")->item_id) + ".count=0");
}

/// The player buys an hourglass, but the client can't load the new amount of gold. When the next action fails, the
/// client sees that the player has less gold. This must not count as proof that the action was carried out.
TEST_F(Failures, UnknownPaymentIsNoProofOfTheNextAction)
{
    const std::string refusal = "<r><message type='2'>invalid_access</message></r>";
    for (const auto& [kind, answer] : {std::pair("status", refusal), {"answer", refusal}, {"answer", "<r/>"}}) {
        SCOPED_TRACE(kind + answer);
        mustBuyAnHourglass();
        spoil("game/player/PlayerInfo", kind, 2, answer);
        TownLogic::doNormalTaxCollInit({1, 0});
        ASSERT_TRUE(until([] { return GameView::getLoadingCount() == 0; }));
        spoil("game/mail/doReadAll", "status");
        MailLogic::readAllMail();
        ASSERT_TRUE(untilShown("connect"));
        while (GameView::chkPopupDup("connect")) {
            tap("btn_ok");
            waitForCover();
        }
        EXPECT_EQ(timesOf("mail/doReadAll"), 1) << told();
        clear();
    }
}

/// The next action already waits while the player buys the hourglass. The server doesn't receive it.
TEST_F(Failures, UnknownPaymentIsNoProofOfAWaitingAction)
{
    mustBuyAnHourglass();
    spoil("game/town/doNormalTaxAccelerate", "held");
    spoil("game/mail/doReadAll", "status");
    TownLogic::doNormalTaxCollInit({1, 0});
    MailLogic::readAllMail();
    spoil("game/town/doNormalTaxAccelerate", "held", 0);
    ASSERT_TRUE(untilShown("connect"));
    tap("btn_ok");
    waitForCover();
    EXPECT_EQ(timesOf("mail/doReadAll"), 1) << told();
}

/// The same, but the next action waits until the player retries the purchase.
TEST_F(Failures, UnknownPaymentIsNoProofOfAnActionThatWaitsForTheRetry)
{
    mustBuyAnHourglass();
    GameServer::renewGame(); // now the client knows that the player has no hourglass
    waitForCover();
    spoil("game/town/doNormalTaxAccelerate", "status");
    TownLogic::doNormalTaxCollInit({1, 0});
    ASSERT_TRUE(untilShown("connect"));
    spoil("game/mail/doReadAll", "status");
    MailLogic::readAllMail();
    for (int retry = 0; retry < 2; ++retry) {
        ASSERT_TRUE(untilShown("connect"));
        tap("btn_ok");
        waitForCover();
    }
    EXPECT_EQ(timesOf("mail/doReadAll"), 1) << told();
}

/// The answer to a purchase is lost, and the login that follows is refused. Only after another login can the client
/// find out whether the player has paid.
TEST_F(Failures, PurchaseIsPaidOnceWhenTheLoginFailsToo)
{
    const int price = ItemData::getModel(1)->sell_value;
    const std::pair<const char*, const char*> cases[] = {
        {"<r><message type='2'>Back at nine.</message></r>", "Back at nine."}, {session_expired, "It was done"}};
    for (const auto& [refusal, words] : cases) {
        SCOPED_TRACE(refusal);
        spoil("game/item/doBuy", "lost");
        ItemLogic::buy(1, 1, price);
        ASSERT_TRUE(untilShown("connect"));
        spoil("game/auth/UserLogin", "answer", 1, refusal);
        tap("btn_ok");
        waitForCover();
        EXPECT_THAT(text("text_message"), HasSubstr(words));
        while (GameView::chkPopupDup("connect")) {
            tap("btn_ok");
            waitForCover();
        }
        EXPECT_EQ(timesOf("item/doBuy"), 1) << told();
        expectSameAsServer("buying");
        clear();
    }
}

/// A purchase is refused because the session has expired. After the new login, the answer to the purchase is lost, and
/// the session expires again.
TEST_F(Failures, PurchaseBetweenTwoSessionsIsPaidOnce)
{
    spoil("game/item/doBuy", "answer", 1, session_expired);
    spoil("game/auth/DeviceLogin", "status");
    logged();
    ItemLogic::buy(1, 1, ItemData::getModel(1)->sell_value);
    ASSERT_TRUE(untilShown("simple"));
    spoil("game/item/doBuy", "lost");
    tap("btn_ok");
    ASSERT_TRUE(untilShown("connect"));
    spoil("game/auth/UserLogin", "answer", 1, session_expired);
    tap("btn_ok");
    waitForCover();
    EXPECT_EQ(timesOf("item/doBuy"), 1) << told();
    expectSameAsServer("buying");
}

/// The answer to a sale is lost, and the session expires before the retry. After the new login, the piece is gone. The
/// player hasn't sold it on another device.
TEST_F(Failures, LostAnswerIsNoChangeOnAnotherDevice)
{
    useLocalFeatures();
    spoil("game/equip/doSell", "lost");
    EquipLogic::sell(1006);
    ASSERT_TRUE(untilShown("connect"));
    spoil("game/equip/doSell", "answer", 1, session_expired);
    tap("btn_ok");
    waitForCover();
    EXPECT_EQ(told(), "");
}

/// Sessions expire after a long pause, or when the server restarts. The client must then log in again by itself.
TEST_F(Failures, ExpiredSessionIsRenewedSilently)
{
    const int potions = ItemData::getItemCountByKey("ApPotion"), price = ItemData::getModel(1)->sell_value;
    for (const char* path : {"item/doBuy", "player/PlayerInfo"})
        spoil(std::string("game/") + path, "answer", 1, session_expired);
    PlayerLogic::reqPlayerInfo();
    ItemLogic::buy(1, 1, price);
    waitForCover();
    EXPECT_EQ(ItemData::getItemCountByKey("ApPotion"), potions + 1);
    EXPECT_THAT(told(), HasSubstr("Action Potion"));
    clear();

    for (const auto& [path, asks] : {std::pair("DeviceLogin", "simple"), {"UserLogin", "connect"}}) {
        const int before = ItemData::getItemCountByKey("ApPotion");
        spoil("game/item/doBuy", "answer", 1, session_expired);
        spoil(std::string("game/auth/") + path, "status");
        ItemLogic::buy(1, 1, price);
        ASSERT_TRUE(untilShown(asks)) << path;
        tap("btn_ok");
        waitForCover();
        EXPECT_EQ(ItemData::getItemCountByKey("ApPotion"), before + 1) << path;
        clear();
    }

    // The answer to a purchase is lost, and the session expires before the retry. After the new login, the client sees
    // from the player's items that the purchase was carried out.
    const int count = ItemData::getItemCountByKey("ApPotion");
    spoil("game/item/doBuy", "lost");
    ItemLogic::buy(1, 1, price);
    ASSERT_TRUE(untilShown("connect"));
    for (const char* path : {"item/doBuy", "auth/UserLogin"})
        spoil(std::string("game/") + path, "answer", 1, session_expired);
    tap("btn_ok");
    waitForCover();
    EXPECT_EQ(ItemData::getItemCountByKey("ApPotion"), count + 1);
    clear();

    // A login doesn't help.
    spoil("game/item/doBuy", "answer", 2, session_expired);
    ItemLogic::buy(1, 1, price);
    ASSERT_TRUE(untilShown("connect"));
    tap("btn_ok");
    waitForCover();
    EXPECT_EQ(ItemData::getItemCountByKey("ApPotion"), count + 2);
    clear();

    for (const char* path : {"auth/DeviceLogin", "auth/UserLogin"}) {
        spoil("game/item/doBuy", "answer", 1, session_expired);
        spoil(std::string("game/") + path, "answer", 9, session_expired);
        ItemLogic::buy(1, 1, price);
        ASSERT_TRUE(untilShown("simple")) << path;
        EXPECT_THAT(told(), HasSubstr("The login has failed"));
        tap("btn_ok");
        ASSERT_TRUE(untilShown("title"));
        ask("forget");
        login();
        expectSameAsServer("another login");
    }
}

} // namespace
