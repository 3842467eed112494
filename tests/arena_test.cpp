// Tests of the arena, its squad and its runes, with the local server.

#include <gmock/gmock.h>

#include <set>

#include "Actions.h"
#include "Calendar.h"
#include "Files.h"
#include "OnlineTest.h"
#include "Tables.h"
#include "game/control/GameVarControl.h"
#include "game/data/BattleCost.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/PvpData.h"
#include "game/data/bean/Equip.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Item.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/page/Page.h"
#include "game/display/page/sub/BattlePVPPage.h"
#include "game/display/page/sub/LevelupDialogPage.h"
#include "game/logic/PlayerLogic.h"
#include "game/logic/PvpLogic.h"

namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

// Logs in with the arena's welcome already marked as seen. Otherwise, its dialog would lie on top
// of the arena page, as it does in `AreWelcomedBeforeTheyAreAskedForASquad`.
class ArenaTest : public OnlineTest {
protected:
    ArenaTest()
    {
        GameVarControl::save("arena_welcome", true);
        login();
        GameVarControl::save("arena_welcome", true);
    }

    void open(const std::string& page)
    {
        GameView::loadPage(page);
        waitForCover();
    }

    // Returns a copy, so that a test can keep the squad from before a change. Index 0 is place 1,
    // and the value 0 marks an empty place.
    static std::vector<int> squad()
    {
        const auto places = GameData::player_pvp.squad();
        return {places.begin(), places.end()};
    }

    /// Waits for the result, which appears when the replay has ended.
    bool untilResult()
    {
        // The prefix ends with an underscore, so the page "battle_arena" itself doesn't match. The
        // list of records, "battle_arena_rec", would match and must be closed before the wait.
        return until([] {
            const auto keys = shown();
            return std::ranges::any_of(keys, [](const std::string& key) { return key.starts_with("battle_arena_"); });
        });
    }

    static int count(const char* item)
    {
        // An item that the player has never owned may have no stack at all, which counts as 0.
        const auto stack = ItemData::getItemByKey(item);
        return stack ? stack->count : 0;
    }
};

using ArenaNewcomers = OnlineTest;

TEST_F(ArenaNewcomers, AreWelcomedBeforeTheyAreAskedForASquad)
{
    login();
    // An empty squad gives the page two things to say: the welcome and the request to choose
    // heroes. The test checks that the request isn't even open below the welcome.
    PvpLogic::clearSquad();
    waitForCover();
    GameView::loadPage("battle_arena");
    waitForCover();
    ASSERT_EQ(shown().back(), "levelup_dialog");
    EXPECT_THAT(shown(), Not(Contains("simple")));
    // The limit of nine keeps the test from running forever if the back key doesn't close the
    // dialog.
    for (int lines = 0; lines < 9 && shown().back() == "levelup_dialog"; ++lines) backKey();
    EXPECT_EQ(shown().back(), "simple");
    tap("btn_ok");
    EXPECT_EQ(shown().back(), "battle_entry");
}

class Squad : public ArenaTest {
protected:
    Squad() { open("battle_entry"); }

    // Puts the first hero of the list into the place that was tapped before. A failed `ASSERT_EQ`
    // leaves only this method, not the test that calls it.
    void choose()
    {
        ASSERT_EQ(shown().back(), "hero_select_entry");
        tap("instSlotBundle.instPaze_0.instSlot_0");
        tap("btn_select_entry");
        waitForCover();
    }
};

TEST_F(Squad, ChangeReplacesTheTappedHero)
{
    const std::vector<int> before = squad();
    set("player_pvp.hero2=0");
    PvpLogic::addSquad(1, before[0]); // the answer contains the whole squad, in which place 2 is now empty
    waitForCover();
    ASSERT_EQ(squad()[1], 0);
    // Place 2 is tapped and then abandoned. If the page still remembered it, the hero chosen below
    // would go there instead of replacing the one in place 4.
    tap("instEmpty_1");
    backKey(); // closes the list of heroes, so that the place stays empty

    tap("instSlotHeroBundle.instSlot_3");
    tap("btn_change_entry");
    choose();
    EXPECT_EQ(squad()[1], 0);
    EXPECT_NE(squad()[3], before[3]);
    // `squad_idx` counts from 1, so index 3 of the squad is place 4. A hero outside the squad has
    // 0.
    EXPECT_EQ(HeroData::getHero(squad()[3])->squad_idx, 4);
    EXPECT_EQ(HeroData::getHero(before[3])->squad_idx, 0) << "the replaced hero must be free for other uses";
}

TEST_F(Squad, LockedPlacesStayEmpty)
{
    EXPECT_THAT(text("text_desc"), HasSubstr("level 30. (5/5)"));
    EXPECT_FALSE(canTap("instEmpty_5"));
    EXPECT_TRUE(text("instLock_1.text_level") == "Lv.30");
    // Bypasses the page, which offers no button for the locked place, to check that a direct
    // request for place 6 is refused with a message too.
    PvpLogic::addSquad(6, 107);
    ASSERT_TRUE(untilShown("simple"));
    EXPECT_EQ(squad()[5], 0);
}

TEST_F(Squad, AutoChoosesTheStrongestAndLeavingAnEmptySquadIsConfirmed)
{
    tap("btn_auto");
    tap("btn_ok");
    waitForCover();
    // Starts high, so that the first hero found replaces it. Empty places are skipped, since their
    // 0 is no hero.
    int weakest = 1'000'000;
    for (const int hero_id : squad())
        if (hero_id > 0) weakest = std::min(weakest, HeroData::getHero(hero_id)->power);
    // No hero left outside may be stronger than the weakest one inside. Equal power is allowed,
    // because either of the two could have been chosen.
    for (const auto& hero : HeroData::getHeroList())
        if (hero->squad_idx == 0) EXPECT_LE(hero->power, weakest) << hero->hero_id;

    tap("btn_init");
    tap("btn_ok");
    waitForCover();
    EXPECT_TRUE(GameData::player_pvp.IsEmptyAll());
    EXPECT_EQ(text("text_total_power"), "0");
    // Closing the page with an empty squad opens a question. Cancelling it must leave the page
    // open.
    tap("btn_close");
    tap("btn_cancel");
    EXPECT_THAT(shown(), Contains("battle_entry"));
}

class Runes : public ArenaTest {
protected:
    // Ids of runes. A fusion turns a rune into the one with the next id, so `fury` (61) becomes 62
    // and `haste_2` (12) becomes 13.
    static constexpr int might = 1, haste_2 = 12, fury = 61;

    static int owned(int rune_id)
    {
        const auto rune = PvpData::getRune(rune_id);
        return rune ? rune->count : 0;
    }
};

// Covers both ways to equip a rune: choosing it from the list for a tapped slot, and moving an
// equipped one to another slot.
TEST_F(Runes, EachRuneIsEquippedOnlyOnce)
{
    open("battle");
    open("battle_arena");
    tap("instMenu.btn_battle_rune");
    ASSERT_TRUE(untilShown("battle_rune"));
    EXPECT_EQ(text("text_rune_0"), "Attack +2.00%");
    tap("instBtn_2");
    backKey();
    tap("instRuneBundle.instSlot_1"); // the life rune
    tap("btn_change_entry");
    ASSERT_EQ(shown().back(), "rune_select");
    tap("instSlotBundle.instPaze_0.instSlot_0"); // the strongest rune: haste
    tap("btn_select_entry");
    // Slots count from 1 here, but the text fields count from 0: slot 2 is shown in "text_rune_1".
    // Slot 3 must stay empty, which proves that the rune went only into the tapped slot.
    ASSERT_TRUE(until([] { return GameData::player_equip->getRuneId(2) == haste_2; }));
    EXPECT_EQ(GameData::player_equip->getRuneId(3), 0);
    EXPECT_EQ(text("text_rune_1"), "Speed +4.00%");

    PvpLogic::doEquipRune(might, 3); // moves the rune to slot 3
    ASSERT_TRUE(until([] { return GameData::player_equip->getRuneId(3) == might; }));
    // The rune was in slot 1 before. If it stayed there, its bonus would count twice.
    EXPECT_EQ(GameData::player_equip->getRuneId(1), 0);
}

TEST_F(Runes, FusionTakesThreeRunesButNotTheEquippedOne)
{
    open("battle_rune_upgrade");
    // This rune isn't equipped, so the fusion may use up the whole stack.
    PvpLogic::doUpgradeRune(fury, 1);
    waitForCover();
    EXPECT_EQ(owned(fury), 0);
    EXPECT_EQ(owned(fury + 1), 1);

    // The player needs four runes: three for the fusion, and the equipped one, which must stay.
    for (const int runes : {3, 4}) {
        SCOPED_TRACE(runes);
        // One rune is reserved because it is equipped: of three, only two are free, which is too
        // few, while four leave exactly the three that the fusion takes.
        const bool fits = runes > 3;
        set("rune.1.count=" + std::to_string(runes));
        // `set()` changes only the server, so the client's own count must be changed as well.
        // Otherwise, the page would decide by an old number.
        PvpData::getRune(might)->count = runes;
        open("battle_rune_upgrade");
        tap("instRuneBundle.instPaze_0.instSlot_2");
        tap("btn_select_upgrade");
        tap("btn_begin");
        EXPECT_EQ(GameView::chkPopupDup("item_buy"), !fits) << "the page must offer the missing rune";
        if (!fits) {
            backKey();
            // Sends the request that the page has just held back, so that the server's own check
            // is tested too.
            PvpLogic::doUpgradeRune(might, 1);
        }
        waitForCover();
        // `fits` counts as 0 or 1 here: three runes must give no new rune, four must give one.
        EXPECT_EQ(owned(might + 1), fits);
        if (!fits)
            tap("btn_ok");
        else
            EXPECT_TRUE(untilShown("volatile_b")) << "the new rune must be announced";
    }
    // Four runes minus the three for the fusion leave the equipped one.
    EXPECT_EQ(owned(might), 1);
    EXPECT_THAT(PvpData::getRuneList2(), Not(Contains(PvpData::getRune(might)))) << "the equipped rune isn't offered";
}

TEST_F(Runes, MissingRunesArePaidOnceAtTheShownPrice)
{
    useLocalFeatures();
    open("battle_rune_upgrade");
    const int gold = GameData::player->cash;
    tap("instRuneBundle.instPaze_0.instSlot_0");
    tap("btn_select_upgrade");
    tap("btn_begin");
    ASSERT_EQ(shown().back(), "item_buy"); // the fusion takes three runes, and the player has only one
    EXPECT_FALSE(canTap("btn_shop")) << "the shop sells no material for runes";
    // Takes the price from the popup, because the player must pay exactly what was shown there.
    const int price = std::stoi(text("text_price_apply_discount"));
    // The answer to the purchase is lost, and "btn_ok" in the popup "connect" sends the request
    // again. The server recognises the repetition only because of `useLocalFeatures()`.
    spoil("game/rune/doComposeCash", "lost");
    tap("btn_buy");
    ASSERT_TRUE(untilShown("connect"));
    tap("btn_ok");
    ASSERT_TRUE(until([] { return owned(haste_2 + 1) == 1; }));
    EXPECT_EQ(owned(haste_2), 0);
    // If the repeated request were charged again, the gold would be short by twice the price.
    EXPECT_EQ(GameData::player->cash, gold - price);
}

// Opens the arena through the button on the battle page, as a player would, so that each test
// starts with a loaded list of opponents.
class Arena : public ArenaTest {
protected:
    Arena()
    {
        open("battle");
        tap("btn_battle_arena.btn");
        waitForCover();
    }
};

// Each case takes away the cheaper way to pay, on the server and in the client, and then compares
// the cost that the client announces with what the battle really takes.
TEST_F(Arena, ABattleCostsPointsThenPotionsThenGold)
{
    struct Case {
        const char *points, *potions;
        BattleCost::Way way;
    };
    set("item.17.count=0"); // with the maximum number of medals, a popup would ask before the battle
    ItemData::getItemByKey("BronzeMedal")->count = 0;
    for (const auto& [points, potions, way] : {Case{"player.bp=1", "item.2.count=1", BattleCost::Points},
                                               {"player.bp=0", "item.2.count=1", BattleCost::Potion},
                                               {"player.bp=0", "item.2.count=0", BattleCost::Cash}}) {
        set(points);
        set(potions);
        // The answer brings the changed points to the client. The number of potions is set by hand
        // below.
        PvpLogic::getBattleList();
        waitForCover();
        // The condition becomes 1 or 0: one potion in the first two cases, none in the third, as
        // on the server.
        ItemData::getItemByKey("BpPotion")->count = count("BpPotion") > 0 && way != BattleCost::Cash;
        const BattleCost cost = BattleCost::of(Battle::Arena);
        EXPECT_EQ(cost.way, way) << points << potions;
        const int bp = GameData::player->bp, gold = GameData::player->cash;
        tap("instSlot_1.instBtnBattle.btn");
        ASSERT_TRUE(untilResult());
        // The comparison counts as 1 only if points pay for the battle. With potions or gold, the
        // points must stay as they are.
        EXPECT_EQ(GameData::player->bp, bp - (way == BattleCost::Points)) << points << potions;
        EXPECT_EQ(GameData::player->cash, gold - cost.cash()) << points << potions;
        backKey();
        waitForCover();
    }
}

TEST_F(Arena, NoGoldIsTakenWhenPointsWereShown)
{
    useLocalFeatures();
    const int gold = GameData::player->cash;
    set("player.bp=0"); // simulates points spent on another device
    set("item.2.count=0");
    // The client still shows a price in points, but on the server only gold is left to pay with.
    // The server must refuse, because the player hasn't agreed to that price.
    tap("instSlot_1.instBtnBattle.btn");
    ASSERT_TRUE(untilShown("simple"));
    tap("btn_ok");
    // Fetches the player's data again, so that the comparison uses the server's gold and not a
    // number that the client has kept.
    PvpLogic::getBattleList();
    waitForCover();
    EXPECT_EQ(GameData::player->cash, gold);
}

// Goes from a strong squad to a weak one and back. The opponents must follow the squad's power,
// but the return to the old squad must bring back the old list.
TEST_F(Arena, OpponentsMatchTheSquad)
{
    const auto powerOfEqual = [] {
        // `idx` 2 is the opponent whose power is close to the squad's; see the ranges in
        // `OpponentsHaveSimilarPowerAndChange`.
        for (const auto& opponent : PvpData::ranking_player_list)
            if (opponent->idx == 2) return opponent->power;
        return 0;
    };
    PvpLogic::autoSquad();
    waitForCover();
    PvpLogic::getBattleList();
    waitForCover();
    const int before = powerOfEqual();
    const auto same = PvpData::ranking_player_list;
    tap("btn_battle_entry");
    PvpLogic::clearSquad();
    PvpLogic::addSquad(1, 401); // a weak hero
    waitForCover();
    backKey();
    waitForCover();
    EXPECT_LT(powerOfEqual(), before / 2);
    // Remembers an opponent from the weak squad's list. A battle against it with the strong squad
    // must be refused, or players could choose easy opponents with a weak squad and then switch.
    const int weak = PvpData::ranking_player_list.front()->id;
    tap("btn_battle_entry");
    PvpLogic::autoSquad();
    waitForCover();
    PvpLogic::rankingBattle(
        weak, [](const auto&, const auto&) { ADD_FAILURE() << "the opponent was chosen for a weaker squad"; });
    waitForCover();
    tap("btn_ok");
    backKey();
    waitForCover();
    for (std::size_t i = 0; i < same.size(); ++i)
        EXPECT_EQ(PvpData::ranking_player_list[i]->id, same[i]->id) << "a new list would cost gold";
}

/// The squad's power can change while the page is open, for example when the guild's buff ends.
TEST_F(Arena, OutdatedOpponentsAreReplaced)
{
    // The levels below change only on the server, so the client goes on showing this opponent. The
    // first tap must lead to a message and a new list, and the second one to a battle.
    const int outdated = PvpData::ranking_player_list.front()->id;
    // The squad is now so strong that the opponent isn't offered any more, not even as a weaker one.
    for (const auto& hero : HeroData::getHeroList()) set("hero." + std::to_string(hero->hero_id) + ".level=70");
    tap("instSlot_0.instBtnBattle.btn");
    waitForCover();
    tap("btn_ok");
    waitForCover();
    EXPECT_NE(PvpData::ranking_player_list.front()->id, outdated);
    tap("instSlot_0.instBtnBattle.btn");
    EXPECT_TRUE(untilShown("battle_pvp"));
}

TEST_F(Arena, OpponentsHaveSimilarPowerAndChange)
{
    constexpr int lists = 8;
    // The ranges are relative to the squad's power and ordered by `idx`, which counts from 1. For
    // a squad with power 1000, opponent 1 has 1070 to 1270, opponent 2 has 930 to 1070, and
    // opponent 3 has 700 to 930.
    constexpr std::pair<double, double> powers[] = {{1.07, 1.27}, {0.93, 1.07}, {0.7, 0.93}};
    std::set<int> seen;
    for (int list = 0; list < lists; ++list) {
        for (const auto& opponent : PvpData::ranking_player_list) {
            seen.insert(opponent->id);
            const auto& [from, to] = powers[opponent->idx - 1];
            const double ratio = double(opponent->power) / GameData::player_pvp.power();
            EXPECT_TRUE(from <= ratio && ratio <= to) << ratio << ", " << opponent->idx;
        }
        set("player.listup_remain=0");
        // The server's countdown was set to 0 just before, so that each of the eight refreshes is
        // a free one.
        PvpLogic::refreshList();
        waitForCover();
    }
    // Eight lists of three opponents give 24 different ids only if no opponent appears twice.
    EXPECT_EQ(seen.size(), 3 * lists);
}

TEST_F(Arena, FirstNewListOfOpponentsIsFree)
{
    useLocalFeatures();
    const int gold = GameData::player->cash;
    const auto before = PvpData::ranking_player_list;
    tap("btn_refresh");
    waitForCover();
    EXPECT_EQ(GameData::player->cash, gold);
    // Compares place by place: no opponent may keep its place in the new list.
    for (std::size_t i = 0; i < before.size(); ++i) EXPECT_NE(PvpData::ranking_player_list[i]->id, before[i]->id);

    tap("btn_refresh");
    waitForCover();
    const int left = gold - GameData::player->refresh_cost;
    EXPECT_EQ(GameData::player->cash, left);

    // The client's countdown to the free refresh is over, but the server's isn't.
    GameData::player->listup_remain.setCount(0);
    // The client now believes that the refresh is free, while the server would charge for it. The
    // server must answer with a message instead of taking gold.
    tap("btn_refresh");
    waitForCover();
    EXPECT_THAT(shown(), Contains("simple"));
    // Loads the player from the server again, since a charge might otherwise go unnoticed by the
    // client.
    PlayerLogic::reqPlayerInfo();
    waitForCover();
    EXPECT_EQ(GameData::player->cash, left) << "the refresh was shown as free";
}

TEST_F(Arena, RetryAfterALostAnswerShowsTheSameBattle)
{
    useLocalFeatures();
    // The sum of victories and defeats grows by one for each battle, whoever wins. Together with
    // the points, it shows that the repeated request didn't start a second battle.
    const int bp = GameData::player->bp, fought = GameData::player->win + GameData::player->lose;
    spoil("game/pvp/ranking/doBattle", "lost");
    tap("instSlot_2.instBtnBattle.btn");
    ASSERT_TRUE(untilShown("connect"));
    tap("btn_ok");
    ASSERT_TRUE(untilResult());
    EXPECT_EQ(GameData::player->bp, bp - 1);
    EXPECT_EQ(GameData::player->win + GameData::player->lose, fought + 1);
}

/// The answer with the battle's result is lost. The server can't repeat the answer, because it ignores idempotency
/// keys. The client must find out who has won.
TEST_F(Arena, MessageNamesTheWinnerAfterALostAnswer)
{
    const int won = GameData::player->win;
    spoil("game/pvp/ranking/doBattle", "lost");
    tap("instSlot_2.instBtnBattle.btn");
    ASSERT_TRUE(untilShown("connect"));
    tap("btn_ok");
    ASSERT_TRUE(untilShown("simple"));
    // The outcome isn't known in advance, so the expected word depends on whether the number of
    // victories has grown since the start.
    EXPECT_THAT(text("text_message"), HasSubstr(GameData::player->win > won ? "Victory" : "Defeat"));
    tap("btn_ok");
    waitForCover();
    EXPECT_EQ(shown().back(), "battle_arena");
}

// Runs all four combinations of result and way to close. The server's answer is replaced, so the
// result is certain and no real battle changes the ranks.
TEST_F(Arena, BackKeyOnAResultDoesTheSameAsOk)
{
    for (const char* result : {"Win", "Lose"}) {
        for (const bool by_key : {true, false}) {
            spoil("game/pvp/ranking/doBattle", "answer", 1,
                  std::string("<r><gold>1500</gold><ladder_point>-8</ladder_point><org_rank>40</org_rank><cur_rank>35"
                              "</cur_rank><battle><result>") +
                      result + "</result></battle></r>");
            PvpLogic::rankingBattle(1, BattlePVPPage::load);
            ASSERT_TRUE(untilResult());
            // The 1500 gold of the answer are shown in whole thousands, rounded down.
            EXPECT_EQ(text("instGains.text_gold"), "1K");
            // Expected after a defeat too, so the arrow can't depend on who has won. The rank in
            // the answer improves from 40 to 35 in both cases.
            EXPECT_TRUE(canTap("instUp"));
            if (by_key)
                backKey();
            else
                tap("btn_ok");
            waitForCover();
            EXPECT_EQ(shown().back(), "battle_arena") << result;
            EXPECT_EQ(text("text_rank"), "35") << "the rank after the battle";
            EXPECT_THAT(shown(), Not(Contains("battle_pvp")));
        }
    }
}

TEST_F(Arena, NewLevelIsCelebratedWithTheResult)
{
    // Builds the result by hand and hands it straight to the page, without a request. Both screens
    // must be open afterwards, with the new level above the victory.
    BattleResult result = BattleResult::read({Battle::Arena}, Element(), {.level = 21});
    result.cur_league = 1;
    BattlePVPPage::load(result, Element());
    EXPECT_THAT(shown(), Contains("battle_arena_win"));
    EXPECT_EQ(shown().back(), "levelup");
}

TEST_F(Arena, NewPlacesOfTheSquadAreAnnounced)
{
    // Only level 15 brings the new places. The levels on both sides of it check that the
    // announcement comes neither early nor late.
    for (const int level : {14, 15, 16}) {
        receive("<player><squad_slot_max>5</squad_slot_max><rune_slot_max>3</rune_slot_max></player>");
        LevelupDialogPage::loadLevelUp(level);
        ASSERT_TRUE(untilShown("levelup_dialog"));
        std::string heard;
        // Collects the text before each press of the back key, because the dialog shows one piece
        // at a time.
        for (; shown().back() == "levelup_dialog"; backKey()) heard += text("text_single") + "\n";
        // The searched text spans two sentences, so the places for the hero and the rune must be
        // announced together. Comparing with `level == 15` also demands that the text is missing
        // at the other levels.
        EXPECT_EQ(heard.find("room for one more hero. A new slot for a rune") != std::string::npos, level == 15)
            << heard;
    }
}

TEST_F(Arena, ResultShowsPromotionAndRelegation)
{
    struct Case {
        const char *points, *league, *told;
        bool up;
    };
    // The order of the cases matters: the promotion to Silver comes first, so that the client has
    // a higher league to fall from in the second case.
    for (const auto& [points, league, told, up] :
         {Case{"player.ladder=3000", "player.league=2", "Promoted: Silver league!", true},
          {"player.ladder=300", "player.league=1", "Relegated: Bronze league", false}}) {
        set(points); // the client learns the new points and league from the answer to the battle
        set(league);
        tap("instSlot_2.instBtnBattle.btn");
        ASSERT_TRUE(untilResult());
        EXPECT_EQ(text("text_league"), told);
        EXPECT_EQ(canTap("instUp"), up);
        EXPECT_EQ(canTap("instDown"), !up);
        backKey();
        waitForCover();
    }
}

TEST_F(Arena, AsksBeforeABattleWhenMedalsAreFull)
{
    set("item.17.count=50");
    // The client decides by its own count whether to ask, so it needs the 50 medals as well as the
    // server.
    ItemData::getItemByKey("BronzeMedal")->count = 50;
    const int bp = GameData::player->bp;
    tap("instSlot_0.instBtnBattle.btn");
    ASSERT_EQ(shown().back(), "decide");
    tap("btn_cancel");
    // A cancelled question must not cost a point, so the battle may start only after the second
    // tap is confirmed.
    EXPECT_EQ(GameData::player->bp, bp);
    tap("instSlot_0.instBtnBattle.btn");
    tap("btn_ok");
    ASSERT_TRUE(untilResult());
    // The number is already at its maximum, so the battle must not add a medal.
    EXPECT_EQ(count("BronzeMedal"), 50);
}

TEST_F(Arena, DailyRewardCanBeCollectedOnce)
{
    tap("btn_reward");
    tap("btn_reward");
    ASSERT_TRUE(untilShown("package_item"));
    backKey();
    EXPECT_FALSE(GameData::IsBeRewardBattleArena());
    // Asks for the reward again without the page, which no longer offers it. The refusal must come
    // from the server.
    PvpLogic::getLeagueReward();
    ASSERT_TRUE(untilShown("simple"));
}

/// The daily rewards that the player hasn't collected arrive in one letter, and today's reward can be collected.
TEST(LeagueRewards, MissedDaysComeByMail)
{
    // `days` is the time between the first visit and the return. With six days, a player who
    // collected on the first day has missed five rewards, and one who didn't has missed six.
    // Today's reward never counts as missed. After 3000 days, only 101 rewards are made up.
    struct {
        bool has_fought, collects;
        int days, missed;
    } const cases[] = {{true, true, 1, 0},  {true, false, 1, 1},  {true, true, 6, 5},
                       {true, false, 6, 6}, {false, false, 6, 0}, {true, false, 3000, 101}};

    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    const double morning = Calendar::at(9), day = 24 * 3600;
    for (const auto& [has_fought, collects, days, missed] : cases) {
        SCOPED_TRACE(std::to_string(days) + " days, " + std::to_string(missed) + " missed");
        World world("returning");
        world.set("player.ladder=0"); // the last rank, whose reward is two potions
        if (!has_fought)
            for (const char* none : {"player.win=0", "player.lose=0"}) world.set(none);
        setClock(morning);
        Actions::answer(world, collects ? "pvp/ranking/doGetLeagueReward" : "player/PlayerInfo", {});
        setClock(morning + days * day);
        // The second visit must not send the letter again.
        for (int visit = 0; visit < 2; ++visit) Actions::answer(world, "player/PlayerInfo", {});
        std::string rewards;
        for (const Record& letter : world.all("mail"))
            if (letter.is("title", "League reward |")) rewards += letter["reward"].text();
        // Each missed day is worth two potions, so five missed days must give "i2*10 ". The
        // rewards of all letters are joined, so a second letter would make the text differ.
        EXPECT_EQ(rewards, missed > 0 ? "i2*" + std::to_string(2 * missed) + " " : "");
        const std::string claimed = Actions::answer(world, "pvp/ranking/doGetLeagueReward", {});
        // Today's reward must still be there after the letter. A player without a single battle
        // gets none, neither by mail nor here.
        EXPECT_THAT(claimed, HasSubstr(has_fought ? "<rewarded>" : "no_reward_rank_cond"));
    }
    setClock(0);
}

TEST_F(Arena, AttacksByOthersAreNewOnlyOnce)
{
    ASSERT_FALSE(PvpData::battle_log_list.empty());
    EXPECT_TRUE(PvpData::IsBeNewRecArena());
    // Opening the list of records marks the attacks as seen, which must also remove the label on
    // the arena page.
    tap("btn_rec");
    ASSERT_TRUE(untilShown("battle_arena_rec"));
    backKey();
    EXPECT_FALSE(canTap("instlblNew"));
    // The second visit may load the same battles again. They must be recognised, or the list would
    // grow with each visit.
    const auto battles = PvpData::battle_log_list.size();
    tap("btn_rec");
    waitForCover();
    EXPECT_EQ(PvpData::battle_log_list.size(), battles) << "known battles must not be added again";
    backKey();

    tap("instSlot_2.instBtnBattle.btn"); // the player's own battle must not be marked as new
    ASSERT_TRUE(untilResult());
    backKey();
    waitForCover();
    EXPECT_FALSE(PvpData::IsBeNewRecArena());
}

TEST_F(Arena, MarkupInNamesIsShownAsText)
{
    // The XML reader turns the entities into real characters, so the client receives the name
    // "<b>&" and a guild whose name is a font tag.
    spoil("game/pvp/ranking/BattleLogList", "answer", 1,
          "<r><battle_log_list><battle_log><id>900</id><player_name>&lt;b&gt;&amp;</player_name><player_guild>&lt;font "
          "size='90'&gt;</player_guild><battle_at>99999999999</battle_at></battle_log></battle_log_list></r>");
    tap("btn_rec");
    ASSERT_TRUE(untilShown("battle_arena_rec"));
    // All characters of both names must still be there. If the text field took them for markup,
    // the tags would vanish from the text or change its size.
    EXPECT_EQ(text("row_0.text_playername_0"), "[<font size='90'>]\n<b>&");
}

} // namespace
