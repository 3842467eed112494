// Tests of the endless dungeon, with the local server.

#include <gmock/gmock.h>

#include "Hands.h"
#include "OnlineTest.h"
#include "game/control/GameVarControl.h"
#include "game/data/DungeonData.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/bean/Item.h"
#include "game/data/bean/Player.h"
#include "game/data/bean/Pvp.h"
#include "game/display/GameView.h"
#include "game/display/popup/main/BattleDungeonResultPopup.h"
#include "game/display/popup/main/DungeonEnterPopup.h"
#include "game/logic/DungeonLogic.h"

namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

// Plays the endless dungeon through its screens against the local server. A test sets the player's
// progress on the server with open(), taps a floor to get the popup "dungeon_enter", and starts
// the battle with fight(), which ends on a popup for victory or defeat. The checks then compare
// the texts on the screen with the client's data in GameData and DungeonData. Since open() writes
// the progress before it loads the page, the page shows the state that the test wants.
class DungeonTest : public OnlineTest {
protected:
    DungeonTest()
    {
        login();
        GameVarControl::save("dungeon_welcome", true);
    }

    // `cleared` is the last floor that the player has won, so the page opens on the one after it
    // unless a floor was chosen before.
    void open(int cleared)
    {
        set("dungeon_player.last=" + std::to_string(cleared));
        GameView::loadPage("battle_dungeon");
        waitForCover();
        seconds(0.1);
    }

    // Expects "dungeon_enter" to be open. The underscore at the end of the prefix matters: the
    // page itself is called "battle_dungeon" and would otherwise count as a result.
    bool fight()
    {
        tap("instBtnBattle.btn");
        return until([] { return shown().back().starts_with("battle_dungeon_"); });
    }

    /// Starts the battle of the first floor. The server's answer is lost, so the player retries.
    void loseTheFirstBattlesAnswer()
    {
        tap("floor_1");
        ASSERT_TRUE(untilShown("dungeon_enter"));
        // Has to precede the tap, which sends the request at once.
        spoil("game/dungeon/doDungeonBattle", "lost");
        tap("instBtnBattle.btn");
        ASSERT_TRUE(untilShown("connect"));
        tap("btn_ok");
    }

    // The player may own none of an item, and then there is no stack to read.
    static int count(const char* item)
    {
        const auto stack = ItemData::getItemByKey(item);
        return stack ? stack->count : 0;
    }
};

// With 12 floors cleared, floor 13 is next. Floors 12 and 13 can be fought, 14 to 16 can only be
// looked at, and 17 stays closed even after a second tap.
TEST_F(DungeonTest, FloorMovesToTheMiddleBeforeItOpens)
{
    struct Case {
        const char* floor;
        bool opens, can_be_fought;
    };
    open(12);
    for (const auto& [floor, opens, can_be_fought] : {Case{"floor_13", true, true},
                                                      {"floor_12", true, true},
                                                      {"floor_13", true, true},
                                                      {"floor_14", true, false},
                                                      {"floor_15", true, false},
                                                      {"floor_16", true, false},
                                                      {"floor_17", false, false}}) {
        tap(floor);
        waitForCover();
        seconds(0.5);
        if (!GameView::chkPopupDup("dungeon_enter")) tap(floor); // the first tap only brings the floor to the middle
        waitForCover();
        EXPECT_EQ(GameView::chkPopupDup("dungeon_enter"), opens) << floor;
        if (!opens) continue;
        EXPECT_EQ(canTap("instBtnBattle.btn"), can_be_fought) << floor;
        backKey();
    }
    EXPECT_EQ(text("floor_17.text_name"), "Unknown");
}

// The second tap hits the same point while the floors are already moving, so another floor may lie
// under it. Floor 14 must still end up in the middle.
TEST_F(DungeonTest, ADoubleTapMovesAFloorToTheMiddle)
{
    open(12);
    const Point floor = Hands::middleOf(*Hands::find("floor_14"));
    for (int taps = 0; taps < 2; ++taps) {
        Stage::press(floor);
        Stage::release(floor);
        seconds(0.1);
    }
    seconds(0.5);
    EXPECT_NEAR(Hands::middleOf(*Hands::find("floor_14")).x, Stage::width / 2, 1);
}

TEST_F(DungeonTest, OpensOnTheFloorThatWasChosenLast)
{
    // A floor counts as the middle one if both of its neighbours can be tapped.
    const auto isInTheMiddle = [](int floor) {
        return canTap("floor_" + std::to_string(floor - 1)) && canTap("floor_" + std::to_string(floor + 1));
    };
    open(39);
    EXPECT_TRUE(isInTheMiddle(40)) << "the next floor to clear";
    backKey();
    open(40);
    EXPECT_TRUE(isInTheMiddle(41)) << "the player has come further";

    // From here on, the player's own choice outranks the progress: the page keeps opening on floor
    // 40, even with 50 floors cleared.
    tap("floor_40");
    seconds(0.5);
    DungeonLogic::reqDungeonMain();
    waitForCover();
    EXPECT_TRUE(isInTheMiddle(40)) << "an answer must not move the floors";
    for (const int cleared : {40, 50}) {
        backKey();
        open(cleared);
        EXPECT_TRUE(isInTheMiddle(40)) << cleared;
    }
}

TEST_F(DungeonTest, DraggingTheFloorsLeavesNoGaps)
{
    // The floors are 320 wide, and floor 41 starts in the middle.
    open(40);
    const auto expectFloors = [](std::initializer_list<int> floors) {
        for (const int floor : floors) EXPECT_TRUE(canTap("floor_" + std::to_string(floor))) << floor;
    };
    expectFloors({40, 41, 42});
    Stage::press({640, 330});
    // Eight pixels are too few to bring another floor into view.
    Stage::move({632, 330});
    expectFloors({40, 41, 42});
    // The pointer is now 960 to the left of where it was pressed, which is three floors: 44 is in
    // the middle.
    Stage::move({-320, 330});
    expectFloors({43, 44, 45});
    Stage::move({320, 330});
    expectFloors({41, 42, 43});
    // Now it is 12,800 to the right of the start, or 40 floors, which puts floor 1 in the middle
    // with nothing before it.
    Stage::move({320 + 41 * 320, 330});
    expectFloors({1, 2});
    // This would be 102 floors past the start, far beyond the end, so the list has to stop at
    // floor 100.
    Stage::move({-100 * 320, 330});
    expectFloors({99, 100});
    seconds(0.2);
    Stage::release({-100 * 320, 330});
    waitForCover();
    EXPECT_THAT(shown(), Not(Contains("dungeon_enter"))) << "a drag must not open a floor";
}

/// The guide says that the guardians further down are stronger.
TEST_F(DungeonTest, GuardiansGetStronger)
{
    int power = 0;
    for (const auto& floor : DungeonData::getDungeonList()) {
        // Floors of equal strength fail, too. The list has to be in the order of the floors.
        EXPECT_GT(floor->mob_power, power) << "floor " << floor->level;
        power = floor->mob_power;
    }
}

TEST_F(DungeonTest, FirstVictoryBringsAPrize)
{
    open(0);
    const int dp = GameData::player->dp, stars = count("Gacha1");
    int gold = GameData::player->gold;
    EXPECT_EQ(text("text_rank"), "None yet");
    for (const bool is_first : {true, false}) {
        DungeonLogic::reqDungeonInfo(1, DungeonEnterPopup::load);
        ASSERT_TRUE(untilShown("dungeon_enter"));
        EXPECT_EQ(text("text_state"), is_first ? "Still to be won" : "Collected");
        ASSERT_TRUE(fight());
        EXPECT_EQ(shown().back(), "battle_dungeon_win");
        EXPECT_EQ(text("text_dungeon_number"), "Floor 1");
        EXPECT_EQ(DungeonData::getDungeon(1)->try_count, is_first ? 1 : 2);
        EXPECT_GT(GameData::player->gold, gold);
        gold = GameData::player->gold;
        // The prize comes with the first victory only, so the count stays at one more in the
        // second round, while the gold grows in both.
        EXPECT_EQ(count("Gacha1"), stars + 1);
        EXPECT_EQ(GameData::player->dungeon_last_level, 1);
        backKey();
        waitForCover();
        EXPECT_EQ(shown().back(), "battle_dungeon");
        EXPECT_TRUE(until([] { return text("text_rank") != "None yet"; }));
    }
    // Each of the two battles costs one point, whether or not it brings the prize.
    EXPECT_EQ(GameData::player->dp, dp - 2);
    EXPECT_TRUE(canTap("floor_2"));
}

TEST_F(DungeonTest, LastFloorHasNoNextOne)
{
    for (const auto& [floor, goes_on] : {std::pair{99, true}, {100, false}}) {
        // Opens the popup with a made-up result, which spares the test from winning 99 floors.
        Popup::open<BattleDungeonWinPopup>(BattleResult{.battle = {Battle::Dungeon, 1, floor}, .is_won = true});
        EXPECT_EQ(text("instGains.text_hint").empty(), !goes_on) << floor;
        backKey();
    }
}

TEST_F(DungeonTest, ADefeatWeakensTheGuardian)
{
    open(97);
    // Higher than any power expected here, so that the first comparison passes. Each later round
    // compares with the round before.
    int power = 1'000'000;
    // Each defeat takes four points off the guardian's strength, and the popup shows the effect of
    // the defeats so far.
    for (const char* left : {"(100%)", "(96%)", "(92%)"}) {
        tap("floor_98");
        ASSERT_TRUE(untilShown("dungeon_enter"));
        EXPECT_EQ(text("text_total_power_ratio"), left);
        EXPECT_LT(DungeonData::getDungeon(98)->power, power);
        power = DungeonData::getDungeon(98)->power;
        ASSERT_TRUE(fight());
        ASSERT_EQ(shown().back(), "battle_dungeon_lose");
        EXPECT_THAT(text("instGains.text_hint"), HasSubstr("has been weakened"));
        tap("btn_ok");
        waitForCover();
    }
    set("dungeon.98.penalty=0.4");
    tap("floor_98");
    ASSERT_TRUE(untilShown("dungeon_enter"));
    ASSERT_TRUE(fight());
    EXPECT_THAT(text("instGains.text_hint"), Not(HasSubstr("has been weakened"))) << "only the first defeats weaken it";
    tap("btn_ok");
    waitForCover();
    EXPECT_EQ(GameData::player->dungeon_last_level, 97);
    // Three defeats in the loop and one after it. Setting the penalty directly adds no attempt.
    EXPECT_THAT(text("floor_98.text_desc"), HasSubstr("Attempts: 4"));
}

TEST_F(DungeonTest, BattleIsPaidOnceAfterALostAnswer)
{
    useLocalFeatures();
    open(0);
    const int dp = GameData::player->dp;
    loseTheFirstBattlesAnswer();
    ASSERT_TRUE(until([] { return shown().back() == "battle_dungeon_win"; }));
    // The retry repeats the request for the same battle, so it must neither cost a second point
    // nor count as a second attempt.
    EXPECT_EQ(GameData::player->dp, dp - 1);
    EXPECT_EQ(DungeonData::getDungeon(1)->try_count, 1);
}

/// The answer with the battle's result is lost. The server can't repeat the answer, because it ignores idempotency
/// keys. The client must find out that the player has won.
TEST_F(DungeonTest, VictoryOpensTheNextFloorAfterALostAnswer)
{
    open(0);
    const int dp = GameData::player->dp;
    loseTheFirstBattlesAnswer();
    ASSERT_TRUE(untilShown("simple"));
    EXPECT_THAT(text("text_message"), HasSubstr("Victory"));
    tap("btn_ok");
    waitForCover();
    EXPECT_EQ(GameData::player->dp, dp - 1);
    // The client got no result, so this shows that it has fetched the new progress by itself.
    EXPECT_EQ(DungeonData::reachOf(2), DungeonData::Current);
    EXPECT_TRUE(canTap("floor_2"));
}

TEST_F(DungeonTest, BattleNeedsASquadAndAnOpenFloor)
{
    open(3);
    newRequests();
    tap("floor_4");
    ASSERT_TRUE(untilShown("dungeon_enter"));
    // Takes the squad away on the client only. The refusal must come from the client, before a
    // request is sent.
    const auto squad = std::exchange(GameData::player_pvp, PlayerPvp());
    tap("instBtnBattle.btn");
    EXPECT_EQ(shown().back(), "simple");
    tap("btn_ok");
    EXPECT_EQ(shown().back(), "dungeon_enter");
    EXPECT_THAT(newRequests(), Not(HasSubstr("doDungeonBattle")));
    GameData::player_pvp = squad;
    backKey();

    const int dp = GameData::player->dp;
    // Skips the popup, which would not offer this battle: after three cleared floors, only floor 4
    // is next. The refusal must cost nothing.
    DungeonLogic::dungeonBattle(5);
    ASSERT_TRUE(untilShown("simple"));
    EXPECT_EQ(GameData::player->dp, dp);
}

TEST_F(DungeonTest, WorksWithoutFloorsAndWithOnlyOne)
{
    const std::string one = "<dungeon_model><category>1</category><level>1</level><type>2</type></dungeon_model>";
    for (const std::string& floors : {std::string(), one}) {
        DungeonData::initModel(Element::parse("<r><dungeon_model_list>" + floors + "</dungeon_model_list></r>").root);
        // The progress may lie beyond the end of the list, such as 7 cleared floors where one or
        // none exists.
        for (const int cleared : {0, 1, 7}) {
            open(cleared);
            EXPECT_EQ(canTap("floor_1"), !floors.empty()) << cleared;
        }
    }
}

} // namespace
