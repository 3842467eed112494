// Tests of the boss raid, with the local server.

#include <gmock/gmock.h>

#include <map>
#include <set>
#include <sstream>

#include "Actions.h"
#include "Files.h"
#include "Guilds.h"
#include "Hands.h"
#include "OnlineTest.h"
#include "Quests.h"
#include "Raids.h"
#include "Rivals.h"
#include "Tables.h"
#include "game/control/GameVarControl.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/RaidData.h"
#include "game/data/Refresh.h"
#include "game/data/bean/Equip.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/page/sub/BattlePVPPage.h"
#include "game/display/popup/main/BossRaidEndPopup.h"
#include "game/display/popup/main/BossRaidResultPopup.h"
#include "game/logic/HeroLogic.h"
#include "game/logic/PvpLogic.h"
#include "game/logic/RaidLogic.h"
#include "squads/Fight.h"

namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

// Plays the boss raid through the client's pages against the local server. A test changes the
// server's state with `set`, or replaces an answer with `spoil`, lets the client load the news,
// and compares `RaidData` and the screen with what it expects. `open` puts the raid into a phase
// and shows its page, `news` loads the state again, and `fight` plays one battle up to its result.
// The later tests with `RaidCalendar` need no client: they ask `Actions::answer` directly and move
// the clock.
class RaidTest : public OnlineTest {
protected:
    RaidTest()
    {
        login();
        GameVarControl::save("raid_welcome", true);
    }

    /// Sets the raid's phase and opens its page.
    void open(const std::string& phase)
    {
        set("raid.phase=" + phase);
        // Shortens the time until the next boss, which can be more than a day.
        if (phase == "ready" || phase == "rest") set("raid.remain=3600");
        GameView::loadPage("battle_bossraid");
        news();
    }

    // Loads the player's record and the raid's state, because the page shows values of both, such
    // as the player's rank and the boss's health. The short wait at the end gives the client time
    // to react to the answers, for example by opening `bossraid_end`.
    void news()
    {
        RaidLogic::raidPlayerInfo();
        RaidLogic::loadRaidInfoToBossRaidPage();
        waitForCover();
        seconds(0.1);
    }

    // Needs the attack screen `bossraid_enter` on top, because the button is there. Returns false
    // if no result appears in time, so callers must check it.
    bool fight()
    {
        tap("btn_ok.btn");
        return until([] { return isResult(shown().back()); });
    }

    static bool isResult(const std::string& key) { return key == "bossraid_win" || key == "bossraid_lose"; }
};

TEST_F(RaidTest, EachPhaseHasItsTextAndButtons)
{
    // `phase` is the server's word and `status` what the client must make of it. An empty `state`
    // means that the text isn't checked.
    struct Case {
        const char* phase;
        Raid::Status status;
        const char* state;
    };
    // "ready" and "rest" both lead to `Raid::Preparing`, but to different texts: during the rest,
    // the page still tells how the last raid ended.
    for (const auto& [phase, status, state] : {Case{"idle", Raid::Idle, "No boss in sight"},
                                               {"ready", Raid::Preparing, "No boss in sight"},
                                               {"boss", Raid::Running, ""},
                                               {"won", Raid::Succeeded, "The boss has fallen!"},
                                               {"lost", Raid::Failed, "The boss has got away"},
                                               {"rest", Raid::Preparing, "The boss has got away"}}) {
        open(phase);
        EXPECT_EQ(RaidData::getStatus(), status) << phase;
        const bool is_over = status == Raid::Succeeded || status == Raid::Failed;
        EXPECT_EQ(GameView::chkPopupDup("bossraid_end"), is_over) << phase;
        // The popup must be closed before the next `news`. Otherwise, the check below would find
        // the old popup and take it for a second report.
        if (is_over) tap("btn_ok");
        news();
        EXPECT_FALSE(GameView::chkPopupDup("bossraid_end")) << "the end must be reported once: " << phase;
        if (*state) EXPECT_EQ(text("instBgState.text_result"), state) << phase;
        EXPECT_EQ(canTap("btn_detail"), status == Raid::Running) << phase;
        // The player's damage is empty only if there is no raid at all. It has a text while a boss
        // is being prepared.
        EXPECT_EQ(text("instUIRank.text_dmg_my").empty(), status == Raid::Idle) << phase;
    }
}

TEST_F(RaidTest, EachBattleCountsAndNeedsARest)
{
    open("boss");
    tap("btn_detail");
    // The values from before the battle are kept here, since the battle changes those in
    // `RaidData`.
    const auto health = RaidData::raid.event_hp;
    const int rp = RaidData::player_raid.rp;
    ASSERT_TRUE(fight());
    const auto damage = RaidData::player_raid.point;
    EXPECT_GT(damage, 0);
    // This is the player's first battle in the raid, so its damage is also the total.
    EXPECT_EQ(text("text_damage"), text("text_total_damage"));
    backKey();
    waitForCover();
    seconds(0.1);
    EXPECT_EQ(shown().back(), "bossraid_enter");
    EXPECT_EQ(RaidData::player_raid.rp, rp - 1);
    // The boss may have lost more than the player's damage, because other players attack him too.
    EXPECT_LE(RaidData::raid.event_hp, health - damage);
    EXPECT_GT(RaidData::player_raid.rank_one, 0);
    EXPECT_THAT(text("instUILog.text_log"), HasSubstr("Ardent"));
    EXPECT_FALSE(canTap("btn_ok.btn"));
    // The button is disabled during the rest, so the test calls the logic directly. The attack
    // must end with a message and leave the points as they were.
    RaidLogic::onRaidBattle();
    ASSERT_TRUE(untilShown("simple"));
    EXPECT_EQ(RaidData::player_raid.point, damage);
}

/// The boss leaves during the player's battle.
TEST_F(RaidTest, NobodyIsAskedToStrikeABossWhoHasLeft)
{
    BattleResult result;
    result.is_won = true;
    open("boss");
    set("raid.phase=lost");
    // The victory is made up, so no battle is needed. The phase was changed after the page had
    // loaded its news, so the client still takes the boss for present when the popup opens. The
    // hint must follow when newer news arrives.
    Popup::open<BossRaidWinPopup>(result);
    EXPECT_TRUE(until([] { return text("instGains.text_hint") == "The boss has got away"; }));
}

/// The ranking of the month shows the player's own rank, too.
TEST_F(RaidTest, RankIsReloadedAtMidnight)
{
    // The client may ask again after an action.
    spoil("game/raid/RaidPlayerData", "answer", 9, "<r><raid_player><rank>77</rank></raid_player></r>");
    // The test itself doesn't ask for the record. The rank 77 can therefore arrive only if the
    // client sends the request.
    refresh(Refresh::Day);
    EXPECT_TRUE(until([] { return RaidData::player_raid.rank == 77; }));
}

TEST_F(RaidTest, BattleIsPaidOnceAfterALostAnswer)
{
    useLocalFeatures();
    open("boss");
    tap("btn_detail");
    const int rp = RaidData::player_raid.rp;
    // The answer to the attack doesn't reach the client, which then shows `connect`. The button of
    // that popup sends the attack again.
    spoil("game/raid/doBattle", "lost");
    tap("btn_ok.btn");
    ASSERT_TRUE(untilShown("connect"));
    tap("btn_ok");
    ASSERT_TRUE(until([] { return isResult(shown().back()); }));
    // The attack was sent twice, but must be paid once: a player who had 3 `rp` must have 2 left,
    // not 1.
    EXPECT_EQ(RaidData::player_raid.rp, rp - 1);
    EXPECT_EQ(RaidData::player_raid.point, RaidData::player_raid.point_one);
}

TEST_F(RaidTest, PlayerCanDefeatTheBossInTheLastMinutes)
{
    // Limits the loop, so that a boss who doesn't fall makes the test fail instead of running on.
    constexpr int enough = 6;

    open("boss");
    set("raid.began=1"); // as if the raid had begun long ago: all other players have attacked
    news();
    // The attacks of all the others mustn't defeat the boss: the last bit is left for the player.
    EXPECT_EQ(RaidData::getBossHp(), 1);
    int battles = 0;
    for (; RaidData::getStatus() == Raid::Running && battles < enough; ++battles) {
        // Ends the rest after the previous battle and refills the attacks, so that the next battle
        // can begin at once.
        for (const char* change : {"raid_player.delayup_remain=0", "raid_player.rp=3"}) set(change);
        RaidLogic::onRaidBattle(BattlePVPPage::load);
        ASSERT_TRUE(until([] { return isResult(shown().back()); }));
        waitForCover();
        const std::string hint = text("instGains.text_hint");
        backKey();
        news();
        const bool has_fallen = RaidData::getStatus() == Raid::Succeeded;
        // The hint was read before the latest news was loaded. Both must agree: the hint may
        // announce the fall only after the battle that brought it.
        EXPECT_EQ(hint == "The boss has fallen!", has_fallen) << hint;
    }
    EXPECT_EQ(RaidData::getStatus(), Raid::Succeeded);
    // With two or more battles, the loop has checked the hint both for a boss who stays and for
    // one who falls.
    EXPECT_GE(battles, 2);
}

/// A click would suggest that the player has tapped something.
TEST_F(RaidTest, EndClosesTheAttackScreenWithoutAClick)
{
    open("boss");
    tap("btn_detail");
    // Empties the log, because the taps above have clicked. From here on, `hasLogged` must see
    // only what the end of the raid causes.
    logged();
    set("raid.remain=0");
    // No news is requested by the test here. The client has to notice the end by itself.
    ASSERT_TRUE(untilShown("bossraid_end"));
    EXPECT_THAT(shown(), Not(Contains("bossraid_enter")));
    EXPECT_FALSE(hasLogged("btn_click"));
}

TEST_F(RaidTest, EndIsShownOnceAfterTheResult)
{
    open("boss");
    tap("btn_detail");
    tap("btn_ok.btn");
    ASSERT_TRUE(untilShown("battle_pvp"));
    set("raid.remain=0");
    ASSERT_TRUE(until([] { return isResult(shown().back()); }));
    // The raid ended during the replay, but the player must first see the result of the battle.
    // The popup about the end follows when the result is closed.
    EXPECT_FALSE(GameView::chkPopupDup("bossraid_end"));
    tap("btn_ok");
    ASSERT_TRUE(untilShown("bossraid_end"));
    EXPECT_THAT(shown(), Not(Contains("bossraid_enter")));
    tap("btn_ok");
    // Loading the same finished raid again mustn't bring the popup back, so the raid's page has to
    // stay on top.
    news();
    EXPECT_EQ(shown().back(), "battle_bossraid");
}

/// The raid ends before the answer to the player's last attack arrives. The first answer is lost.
TEST_F(RaidTest, EndDoesntCoverTheLastReplay)
{
    useLocalFeatures();
    open("boss");
    tap("btn_detail");
    spoil("game/raid/doBattle", "lost");
    tap("btn_ok.btn");
    ASSERT_TRUE(untilShown("connect"));
    set("raid.remain=0");
    ASSERT_TRUE(until([] { return RaidData::getStatus() != Raid::Running; }));
    // The client knows by now that the raid is over. These two seconds would be enough for the end
    // to cover `connect`, and the player could no longer repeat the attack.
    seconds(2);
    EXPECT_EQ(shown().back(), "connect");
    // Holds back the answer to the repeated attack, so that the end gets another chance to appear
    // too early. The call with 0 below lets the answer through.
    spoil("game/raid/doBattle", "held");
    tap("btn_ok");
    seconds(2);
    spoil("game/raid/doBattle", "held", 0);
    ASSERT_TRUE(untilShown("battle_pvp"));
    EXPECT_FALSE(GameView::chkPopupDup("bossraid_end"));
    ASSERT_TRUE(until([] { return isResult(shown().back()); }));
    tap("btn_ok");
    EXPECT_TRUE(untilShown("bossraid_end"));
}

/// The raid's page must show the player's current rank, so the client must load the player's record together with the
/// raid's state.
TEST_F(RaidTest, EndShowsTheRankAndBringsTheReward)
{
    open("boss");
    tap("btn_detail");
    ASSERT_TRUE(fight());
    tap("btn_ok");
    backKey();
    const int rank = RaidData::player_raid.rank_one;
    set("raid_player.point_one=1"); // everybody else has more points now
    set("raid.began=1");
    // Unlike `news`, this asks only for the raid's state. The player's new rank must arrive
    // nevertheless, which shows that the client loads the record along with it.
    RaidLogic::loadRaidInfoToBossRaidPage();
    ASSERT_TRUE(until([&] { return RaidData::player_raid.rank_one > rank; }))
        << "the player's rank must be updated, too";

    tap("btn_battle_ranking");
    set("raid.remain=0");
    RaidLogic::loadRaidInfoToBossRaidPage();
    // Waits until the client knows about the reward. If the popup is still missing afterwards, it
    // is waiting for the player and not for an answer.
    ASSERT_TRUE(until([] { return RaidData::IsBeRewardNormalBossRaid(); }));
    seconds(2);
    EXPECT_FALSE(GameView::chkPopupDup("bossraid_end")) << "the player is reading something else";
    backKey();
    ASSERT_TRUE(untilShown("bossraid_end"));
    EXPECT_EQ(text("text_today_rank"), std::to_string(RaidData::player_raid.reward_one));
    tap("btn_ok");
    EXPECT_TRUE(canTap("instlblNew_0"));
}

TEST_F(RaidTest, EndSaysWhatTheRaidHasBrought)
{
    // `best` is sent as `point_one` and `of_month` as `point`. The two flags say which parts of
    // the popup must then be visible.
    struct Case {
        const char *best, *of_month;
        bool has_reward, has_month;
    };
    // The record names a reward for rank 48 in all three cases. With `point_one` 0, the player did
    // nothing in this raid, so the popup mustn't mention that reward. With `point` 0, the text
    // about the last month replaces the total damage.
    for (const auto& [best, of_month, has_reward, has_month] :
         {Case{"900", "1500", true, true},
          {"0", "1500", false, true},   // the waiting reward is from an earlier raid
          {"900", "0", true, false}}) { // a new month has begun
        SCOPED_TRACE(std::string(best) + " of " + of_month);
        receive(std::string("<raid_player><reward_one>48</reward_one><point_one>") + best + "</point_one><point>" +
                of_month + "</point></raid_player>");
        Popup::open<BossRaidEndPopup>(Raid::Failed);
        EXPECT_EQ(Hands::find("text_reward") != nullptr, has_reward);
        EXPECT_EQ(Hands::find("text_total_damage") != nullptr, has_month);
        EXPECT_EQ(Hands::find("text_last_month") == nullptr, has_month);
        backKey();
    }
}

TEST_F(RaidTest, WeakerSquadDoesntWeakenTheBoss)
{
    // Returns the power of a boss who comes while the player has the given squad. An empty name
    // leaves the squad empty, any other name fills it automatically. The raid must pass through
    // "ready", because the second phase alone wouldn't bring a new boss if one is already there.
    const auto powerOfBoss = [this](const char* squad) {
        PvpLogic::clearSquad();
        waitForCover();
        if (*squad) PvpLogic::autoSquad();
        waitForCover();
        open("ready");
        open("boss");
        return RaidData::raid.boss_power;
    };
    const auto power = powerOfBoss("all");
    EXPECT_EQ(powerOfBoss(""), power);

    powerOfBoss("all");
    // A battle is fought with the full squad before the equipment is taken off, so that the next
    // boss follows a raid in which the player took part.
    RaidLogic::onRaidBattle(BattlePVPPage::load);
    ASSERT_TRUE(until([] { return isResult(shown().back()); }));
    backKey();
    // A hero can wear several pieces, but one call of `unequipAll` is enough for each, hence the
    // set.
    std::set<int> armed;
    for (const auto& piece : EquipData::getAllEquipList())
        if (piece->hero_id > 0) armed.insert(piece->hero_id);
    // If nobody wore anything, taking it off would change nothing and the comparison below would
    // prove nothing.
    ASSERT_FALSE(armed.empty());
    for (const int hero_id : armed) HeroLogic::unequipAll(hero_id);
    waitForCover();
    EXPECT_EQ(powerOfBoss("all"), power) << "taking off equipment must not weaken the next boss";
}

TEST_F(RaidTest, RewardIsCollectedOnceAndBeforeTheNextRaid)
{
    struct Reward {
        const char *waiting, *button;
        int kind;
    };
    // `reward_one` belongs to the first kind and `reward` to the second. Both contain the rank
    // that won the reward, here 3, and the popup must show it.
    for (const auto& [waiting, button, kind] : {Reward{"raid_player.reward_one=3", "btn_reward_normal", 1},
                                                {"raid_player.reward=3", "btn_reward_special", 2}}) {
        SCOPED_TRACE(button);
        set(waiting);
        open("boss");
        tap("btn_detail");
        ASSERT_EQ(shown().back(), "simple") << "the player could lose the reward";
        tap("btn_ok");
        tap(button);
        EXPECT_EQ(text("text_rank"), "3");
        tap("btn_reward");
        ASSERT_TRUE(untilShown("package_item"));
        backKey();
        seconds(0.1);
        EXPECT_FALSE(canTap("btn_reward"));
        backKey();
        // The button is disabled after the first collection, so the request is made directly. The
        // player must get a message instead of a second package.
        RaidLogic::getRaidReward(kind);
        ASSERT_TRUE(untilShown("simple"));
        tap("btn_ok");
        // The same button that led to a message above must now open the attack screen, since no
        // reward is waiting any more.
        tap("btn_detail");
        EXPECT_EQ(shown().back(), "bossraid_enter");
        backKey();
    }
}

/// Some servers send the player's rank in the field `rank_one`, others in `reward_one`. The popup must find the rank in
/// either field.
TEST_F(RaidTest, RewardShowsTheRankThatWonIt)
{
    open("won");
    tap("btn_ok");
    // The first number is sent as `rank_one`, the second as `reward_one`, and 0 means that the
    // field has no rank. If both are filled, as with 12 and 1, `rank_one` counts.
    for (const auto& [rank, waits, told] : {std::tuple{"12", "1", "12"}, {"0", "12", "12"}, {"12", "0", "12"}}) {
        receive(std::string("<raid_player><rank_one>") + rank + "</rank_one><reward_one>" + waits +
                "</reward_one></raid_player>");
        tap("btn_reward_normal");
        EXPECT_EQ(text("text_rank"), told) << rank << ", " << waits;
        backKey();
    }
}

/// The raid calendar of a player who rarely logs in. It shows the result of each day's raid.
class RaidCalendar : public testing::Test {
protected:
    RaidCalendar() { Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world")); }
    // The clock is shared with the tests that follow, which would otherwise run in July 2027.
    ~RaidCalendar() override { setClock(0); }

    // Moves the clock to a day of July 2027 and returns the calendar, which has one character per
    // day: that of the 7th is at index 6. Days after the 31st are allowed, because `mktime`
    // carries them over, so day 34 is 3 August.
    std::string resultsAt(int day_of_july, int hour)
    {
        std::tm date{.tm_hour = hour, .tm_mday = day_of_july, .tm_mon = 6, .tm_year = 127, .tm_isdst = -1};
        setClock(double(std::mktime(&date)));
        // The answer isn't needed. The request makes the server bring the raid up to the new time
        // before its results are read.
        Actions::answer(world, "raid/RaidInfo", {});
        return world.the("raid")["results"].text();
    }

    World world{"returning"};
};

TEST_F(RaidCalendar, IncludesRaidsThatThePlayerMissed)
{
    resultsAt(7, 12);
    world.set("raid.phase=boss");
    // The player looks in on the 7th, while the boss is there, and again two days later. The raid
    // of the 7th ended in between without any request, but must have a result. That of the 9th is
    // still open.
    const std::string before = resultsAt(7, 13), after = resultsAt(9, 13);
    EXPECT_EQ(before[6], '0');
    EXPECT_NE(after[6], '0');
    EXPECT_EQ(after[8], '0');
    resultsAt(31, 12);
    world.set("raid.phase=boss");
    resultsAt(31, 13);
    // August has 31 days as well, so its empty calendar is 31 zeros. The result of the raid on 31
    // July mustn't appear in it.
    EXPECT_EQ(resultsAt(31 + 3, 13), std::string(31, '0')) << "a new month must begin with an empty calendar";
}

/// A boss comes at the login if the player quit during the last raid, but not on Mondays. The player isn't asked to
/// strike a boss on these days.
TEST_F(RaidCalendar, BossWaitsExceptOnMondays)
{
    // Appends " quest" if the world contains step 9 of quest group 10, which asks the player to
    // strike a boss. One comparison thus covers both the phase and the quest.
    const auto phaseAt = [this](int day_of_july, int hour) {
        resultsAt(day_of_july, hour);
        return world.the("raid")["phase"].text() + (Quests::find(world, 10, 9) ? " quest" : "");
    };
    resultsAt(7, 12);
    world.set("raid.phase=boss");
    EXPECT_EQ(phaseAt(7, 12), "boss quest");
    EXPECT_EQ(phaseAt(7, 17), "boss quest");
    // 12 July 2027 is a Monday. The raid of the 7th is over, so the phase is "rest", and the next
    // boss is there on Tuesday morning.
    EXPECT_EQ(phaseAt(12, 9), "rest");
    EXPECT_EQ(phaseAt(13, 9), "boss quest");

    // In a fresh world, no raid was started by the test. The Monday of the next week, the 19th,
    // must then be "ready" instead of "rest".
    world = World("returning");
    EXPECT_EQ(phaseAt(19, 9), "ready");
    EXPECT_EQ(phaseAt(19, 10), "ready");
    EXPECT_EQ(phaseAt(20, 9), "boss quest");
}

TEST_F(RaidCalendar, MonthlyRewardUsesTheFinalRank)
{
    resultsAt(1, 12);
    world.set("raid.phase=boss");
    world.set("raid_player.point=20000");
    // The clock stays where it is. This request lets the server work out the rank that belongs to
    // the points just set.
    resultsAt(1, 12);
    const int rank = world.the("raid_player")["rank"];
    resultsAt(31 + 3, 12);
    // A higher number is a worse rank. The reward must use the rank at the end of July, not the
    // one that the player had on the first day.
    EXPECT_GT(world.the("raid_player")["reward"], rank) << "the other players have gained more points since";
}

/// A raid ends shortly before midnight, and the next boss comes two hours later. On the first day of a month, the
/// rivals' attacks belong to the last month.
TEST_F(RaidCalendar, ResultsAreShownOverMidnight)
{
    constexpr int minute = 60;
    const auto next = [this] { return Actions::answer(world, "raid/RaidInfo", {}); };
    const auto ranking = [this] { return Actions::answer(world, "raid/RankList", {{"type", "2"}}); };

    resultsAt(31, 23);
    setClock(secondsNow() + 50 * minute);
    // It is 23:50 now. The server first sees a running raid and then a won one, whose phase has
    // 600 seconds left and so lasts until midnight.
    for (const char* phase : {"boss", "won"}) {
        world.set("raid.remain=600");
        world.set(std::string("raid.phase=") + phase);
        next();
    }
    // From 23:50, the boss at 2:00 is 2h 10m away. Fifteen minutes later, at 0:05 on 1 August, 1h
    // 55m must remain, so midnight mustn't restart the countdown.
    EXPECT_THAT(next(), HasSubstr("<notice>2h 10m<"));
    EXPECT_THAT(ranking(), Not(HasSubstr("<rank_list/>")));
    setClock(secondsNow() + 15 * minute);
    EXPECT_THAT(next(), HasSubstr("<notice>1h 55m<"));
    EXPECT_THAT(ranking(), HasSubstr("<rank_list/>"));
}

/// The guild that a player has founded consists of simulated players who had no guild before.
TEST_F(RaidCalendar, GuildsRankByTheBlowsOfAllTheirMembers)
{
    resultsAt(7, 12);
    // The player must have left the old guild before founding another.
    if (Guilds::own(world)) Guilds::leave(world);
    Guilds::found(world, "Owls", "", "");
    for (const Rival& rival : Rivals::all())
        if (rival.guild_name.empty()) Guilds::enter(world, Guilds::own(world), rival);
    world.set("raid.phase=boss");
    // An hour passes while the boss is there, so that the simulated members can strike. The player
    // doesn't fight in this test, so the guild has to get into the answer by the blows of the
    // others.
    for (const int hour : {12, 13}) resultsAt(7, hour);
    EXPECT_THAT(Actions::answer(world, "raid/RaidInfo", {}), HasSubstr("<name>Owls</name>"));
}

using RaidBosses = RaidCalendar;

TEST_F(RaidBosses, FightAsTheirTitlesSay)
{
    const Record raid = world.the("raid");
    raid["power"] = Squads::of(world).power();
    // So much health outlasts a battle, which gives the boss's habit time to show. The number
    // still fits into a signed 32-bit integer.
    raid["max_hp"] = 2'000'000'000;
    /// Counts what happens in many battles: "b hits" are the hits of the boss, "a misses" the misses of the heroes.
    const auto fight = [&](int boss_id, bool has_habit = true) {
        // The number must be set before `Raids::boss` is called, because that builds the boss from
        // the world's raid.
        raid["boss_id"] = boss_id;
        Squad own = Squads::of(world), boss = Raids::boss(world);
        own.runes.clear();
        // The squad loses its runes, so that they don't distort the counts. Against boss 209, the
        // heroes get a chance to dodge, since a boss who never misses proves nothing against
        // heroes who can't dodge.
        if (boss_id == 209) own.runes["DodgeRate"] = 0.32;
        if (!has_habit) boss.runes.clear();
        std::map<std::string, double> times;
        // Fixed seeds give the same hundred battles in every run, so the tolerances below can be
        // narrow.
        for (unsigned seed = 0; seed < 100; ++seed) {
            const Fight battle(own, boss, seed);
            std::istringstream lines(battle.field().log());
            std::string frame, who, what;
            for (std::string line; std::getline(lines, line);) {
                std::istringstream(line) >> frame >> who >> what;
                // Only the first letter of the fighter is kept, which adds up all members of a
                // side: a line with "a3" and "hits" counts as "a hits".
                ++times[who.substr(0, 1) + " " + what];
            }
            // The battle runs at 24 frames a second, so 240 frames add 10 seconds.
            times["seconds"] += battle.frames() / 24.0;
        }
        times["b blows"] = times["b hits"] + times["b smites"] + times["b misses"];
        times["a blows"] = times["a hits"] + times["a smites"] + times["a misses"];
        return times;
    };
    auto often = fight(207), usually = fight(207, false);
    // Battles may differ in length, so casts per second are compared. The same boss without runes
    // gives the usual rate.
    EXPECT_NEAR(often["b casts"] / often["seconds"], 1.8 * usually["b casts"] / usually["seconds"], 0.1)
        << "Uses skills almost twice as often.";
    auto dodging = fight(210);
    EXPECT_NEAR(dodging["a misses"] / dodging["a blows"], 0.5, 0.05) << "Half of your blows miss.";
    auto hard = fight(208);
    EXPECT_NEAR(hard["b smites"] / hard["b blows"], 0.5, 0.05) << "Half of all blows hit twice as hard.";
    auto casting = fight(212);
    EXPECT_GT(casting["b casts"], 5 * casting["b blows"]) << "Never stops using skills.";
    EXPECT_EQ(fight(209)["b misses"], 0) << "Never misses.";
}

/// Otherwise, new armour would make the raid harder, because it adds more to the squad's power than to its damage.
TEST_F(RaidBosses, DontGrowWithTheSquadsArmour)
{
    // Lets a new boss come, as `powerOfBoss` does, but asks the server directly and returns the
    // power that it has stored.
    const auto powerOfNext = [this] {
        for (const char* phase : {"ready", "boss"}) {
            world.set(std::string("raid.phase=") + phase);
            Actions::answer(world, "raid/RaidInfo", {});
        }
        return int(world.the("raid")["power"]);
    };
    const int before = powerOfNext(), own = Squads::of(world).power();
    const Record armour = world.find("equip", "id", 1005);
    armour["level"] = 40;
    armour["hero_id"] = 111;
    // The piece names its wearer and the hero names the piece in a slot. Both records must agree
    // for the armour to count as worn.
    world.find("hero", "hero_id", 111)["equip3"] = armour["id"];
    // Makes sure that the armour does raise the squad's power. Without this, an unchanged boss
    // would prove nothing.
    EXPECT_GT(Squads::of(world).power(), own);
    EXPECT_EQ(powerOfNext(), before);
}

TEST_F(RaidTest, InvalidNewsBreaksNothing)
{
    open("boss");
    tap("btn_detail");
    // The answers lack the raid, its event or the boss's health, name a type other than a boss, or
    // give a full health of 0, by which no share can be calculated.
    for (const char* raid :
         {"", "<raid/>", "<raid><id>1</id><event><type>boss</type><boss_id>208</boss_id></event></raid>",
          "<raid><id>1</id><event><type>party</type><boss_id>1</boss_id><hp>5</hp></event></raid>",
          "<raid><id>1</id><event><type>boss</type><hp>7</hp><max_hp>0</max_hp></event></raid>"}) {
        spoil("game/raid/RaidInfo", "answer", 1, std::string("<r>") + raid + "</r>");
        news();
        GameView::unloadPopupByKey("bossraid_end");
        EXPECT_THAT(shown(), Contains("battle_bossraid")) << raid;
        // The attack screen is opened as well, because it has to cope with the same incomplete
        // data.
        GameView::loadPage("bossraid_enter");
        waitForCover();
    }
    spoil(
        "game/raid/RaidInfo", "answer", 1,
        "<r><raid><id>1</id><event><type>boss</type><hp>7</hp><max_hp>9</max_hp></event><log_list><log><name>&lt;font "
        "size='90'&gt;&amp;</name><point>5</point><time>99999999999</time></log></log_list></raid></r>");
    news();
    // The name must appear as plain text, although it looks like markup once the XML is decoded.
    // The enormous time must give a sensible text, too.
    EXPECT_EQ(text("instUILog.text_log"), "[Just now] <font size='90'>& strikes: 5");
}

/// The raid ends while an answer from before is still on its way.
TEST_F(RaidTest, LateAnswerDoesntBringTheBossBack)
{
    open("boss");
    newRequests();
    spoil("game/raid/RaidInfo", "held");
    RaidLogic::loadRaidInfoToBossRaidPage();
    ASSERT_TRUE(untilAsked("RaidInfo"));
    set("raid.phase=won");
    logged();
    RaidLogic::loadRaidInfoToBossRaidPage();
    // The client may send the second request at once or hold it back while the first one is open.
    // The test accepts both and remembers which one happened.
    const bool is_sent = hasLogged("raid/RaidInfo");
    if (is_sent) {
        ASSERT_TRUE(untilShown("bossraid_end"));
        backKey();
    }
    spoil("game/raid/RaidInfo", "held", 0);
    waitForCover();
    news();
    // If the end was already shown and closed above, the late answer mustn't cause a second
    // report. If it wasn't, it must be visible now.
    EXPECT_NE(GameView::chkPopupDup("bossraid_end"), is_sent) << "the end must be reported once";
}

TEST_F(RaidTest, PollingGoesOnSilentlyAfterFailures)
{
    open("boss");
    spoil("game/raid/RaidInfo", "status", 2);
    newRequests();
    for (int poll = 0; poll < 4; ++poll) {
        // Long enough for one poll on this page. The first two polls fail, the third is answered
        // normally, and the fourth is refused with a message.
        seconds(10.5);
        waitForCover();
        EXPECT_EQ(shown().back(), "battle_bossraid");
        EXPECT_TRUE(canTap("btn_detail")) << "the boss must stay";
        if (poll == 2) spoil("game/raid/RaidInfo", "answer", 1, "<r><message type='2'>invalid_access</message></r>");
    }
    // Without any requests, the checks above would pass as well, so this proves that the client
    // kept asking.
    EXPECT_THAT(newRequests(), HasSubstr("raid/RaidInfo"));
}

TEST_F(RaidTest, ThePollIsOnlyFastOnTheRaidsPage)
{
    // Counts the periods of 10.5 seconds in which the client asked, not the requests, so the
    // result is at most 4.
    const auto polls = [this] { // in 42 seconds
        int count = 0;
        for (int i = 0; i < 4; ++i) {
            newRequests();
            seconds(10.5);
            waitForCover();
            count += newRequests().find("RaidInfo") != std::string::npos;
        }
        return count;
    };
    open("boss");
    EXPECT_EQ(polls(), 4);
    backKey();
    GameView::loadPage("frame");
    waitForCover();
    // Even when the phase runs out, the client mustn't return to the fast poll in the town.
    RaidData::raid.update_remain.setCount(2); // the raid's phase ends while the player is in the town
    EXPECT_LE(polls(), 2);
}

TEST_F(RaidTest, NoEndIsReportedWithoutARaid)
{
    GameView::loadPage("battle_bossraid");
    // Neither a raid nor a next one is announced. The client mustn't take the missing boss for the
    // end of a raid.
    spoil("game/raid/RaidInfo", "answer", 1,
          "<r><raid><id>1</id><event><type>none</type></event><next><type>none</type></next></raid></r>");
    news();
    EXPECT_EQ(shown().back(), "battle_bossraid");
    EXPECT_EQ(text("instBgState.text_result"), "No boss in sight");
}

TEST_F(RaidTest, TheCalendarNeedsASchedule)
{
    open("won");
    tap("btn_ok");
    tap("btn_calendar");
    EXPECT_EQ(shown().back(), "calendar");
    backKey();
    // Leaves the client without any data of the raid. The button must then give a message instead
    // of opening a calendar with nothing to show.
    RaidData::raid.clear();
    tap("btn_calendar");
    EXPECT_EQ(shown().back(), "simple");
}

} // namespace
