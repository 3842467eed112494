// The arena's leagues on the local server.

#include <gtest/gtest.h>

#include <set>

#include "Actions.h"
#include "Files.h"
#include "Leagues.h"
#include "Opponents.h"
#include "Rules.h"
#include "Tables.h"

namespace {

// Every test starts from its own world, built from the "returning" save. `player` refers to that
// world's data rather than to a snapshot: the tests write points through it, call Leagues with
// `world`, and read the new points and league back through it.
class LeaguesTest : public testing::Test {
protected:
    // The tables are loaded once for the whole suite, before the fixture builds its first world.
    static void SetUpTestSuite()
    {
        Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    }

    World world{"returning"};
    // Members are initialized in the order of their declaration, so `player` must stay below
    // `world`.
    Record player = world.the("player");
};

TEST_F(LeaguesTest, OneDefeatIsNotEnoughForRelegation)
{
    // League 2 begins at `border` points. A player who has reached it stays until a defeat leaves
    // them more than `mercy` points below the border.
    const int border = Leagues::rule("league", 2)["from"], mercy = Leagues::rule("points")["mercy"];
    player["ladder"] = border - 1;
    const Rival& rival = Rivals::all()[100];
    // A victory from one point below the border promotes at once; the margin only delays the way
    // down.
    Leagues::score(world, rival, true);
    EXPECT_EQ(player["league"], 2);

    player["ladder"] = border;
    Leagues::score(world, rival, false);
    EXPECT_LT(player["ladder"], border);
    EXPECT_EQ(player["league"], 2);
    // The margin is already used up here, so a defeat of any size relegates.
    player["ladder"] = border - mercy;
    Leagues::score(world, rival, false);
    EXPECT_EQ(player["league"], 1);

    player["ladder"] = 0;
    EXPECT_EQ(Leagues::score(world, rival, false), 0) << "points must not fall below 0";
    EXPECT_EQ(player["ladder"], 0);
}

TEST_F(LeaguesTest, RivalsAttackWhileThePlayerIsAway)
{
    constexpr double day = 24 * 3600;
    const Record visits = world.the("arena_player");
    // The countdown to the next attack ended seven days ago, so the update has a whole week to
    // catch up on.
    visits["attack_remain"].countDown(-7 * day);
    Leagues::update(world);
    const Records battles = world.all("battle_log");
    EXPECT_GE(battles.size(), 4u);
    EXPECT_LE(battles.size(), 13u);
    for (const Record& battle : battles) {
        // In spite of the week's absence, only attacks of the last 24 hours may be logged. The 5
        // seconds allow for the time that passes between the update and this check.
        EXPECT_GE(battle["battle_at"].real(), secondsNow() - day - 5);
        EXPECT_LE(battle["battle_at"].real(), secondsNow());
        EXPECT_EQ(battle["target_name"].text(), player["name"].text()) << "the player was attacked";
    }
    // The update must start a new countdown. Otherwise the second update below would log attacks
    // again.
    EXPECT_GT(visits["attack_remain"], 0);
    Leagues::update(world);
    EXPECT_EQ(world.all("battle_log").size(), battles.size()) << "the same attacks must not come again";

    World peaceful("returning");
    peaceful.the("player")["win"] = peaceful.the("player")["lose"] = 0;
    Leagues::update(peaceful);
    EXPECT_TRUE(peaceful.all("battle_log").empty()) << "a player who never fights must not be attacked";
}

TEST_F(LeaguesTest, RunesHelpAgainstAttacks)
{
    constexpr double day = 24 * 3600;
    // Counts the defences won in 40 fresh worlds, each with attacks that are a day overdue. Both
    // calls start from the same luck, so that the runes make the difference and not the dice.
    const auto wonWith = [](int rune_level) {
        Rules::repeatLuck(1);
        int won = 0;
        for (int week = 0; week < 40; ++week) {
            World world("returning");
            // Each slot has its own block of ten rune numbers: slot index 2 at level 10 puts 30
            // into "rune3". At level 0 the loop is skipped, and the save's own runes stay.
            for (int slot = 0; slot < 7 && rune_level > 0; ++slot)
                world.the("player_equip")["rune" + std::to_string(slot + 1)] = 10 * slot + rune_level;
            world.the("arena_player")["attack_remain"].countDown(-day);
            Leagues::update(world);
            for (const Record& battle : world.all("battle_log")) won += battle["result"];
        }
        return won;
    };
    // The runes must bring over 30 percent more wins: with 50 wins without them, at least 66 are
    // needed.
    EXPECT_GT(wonWith(10), 1.3 * wonWith(0));
}

TEST_F(LeaguesTest, NoRivalSharesThePlayersRank)
{
    const int own = Leagues::rank(world);
    int behind = 0;
    for (const Rival& rival : Rivals::all()) {
        const int rank = Leagues::rank(world, rival);
        if (rank == 0) continue; // this simulated player is in another league
        // A rival with exactly the player's points counts as behind, so a tie goes to the player.
        // Rank numbers grow towards the bottom of the league.
        const bool is_behind = Leagues::points(world, rival) <= player["ladder"];
        EXPECT_TRUE(is_behind ? rank > own : rank < own) << rival.name << ": " << rank << ", " << own;
        behind += is_behind;
    }
    // Without a rival behind the player, the loop would have tested only one side of the
    // comparison.
    EXPECT_GT(behind, 0);
}

/// The player is in the bronze league, and fights the first player there and the last one of the silver league.
TEST_F(LeaguesTest, VictoriesNeverLowerTheRank)
{
    const int border = Leagues::rule("league", 2)["from"];
    const Rival *first = nullptr, *last = nullptr;
    for (const Rival& rival : Rivals::all()) {
        const int points = Leagues::points(world, rival);
        // `first` becomes the rival with the most points below the border, and `last` the one with
        // the fewest points at or above it. These two are the likeliest to cross it.
        if (points < border && (!first || points > Leagues::points(world, *first))) first = &rival;
        if (points >= border && (!last || points < Leagues::points(world, *last))) last = &rival;
    }
    for (const Rival* rival : {first, last}) {
        player["league"] = 1;
        player["ladder"] = border - 150;
        // The defeats come first, so that the victories have lost ranks to win back.
        for (const bool wins : {false, false, false, true, true, true, true}) {
            const int before = Leagues::rank(world);
            Leagues::score(world, *rival, wins);
            if (wins) EXPECT_LE(Leagues::rank(world), before) << rival->name;
            EXPECT_EQ(Leagues::points(world, *rival) < border, rival == first) << "opponents stay in their league";
        }
        // Ranks are counted within a league. A promotion on the way would have made the compared
        // ranks meaningless.
        EXPECT_EQ(player["league"], 1);
    }
}

/// The page shows the power of the player's squad and of each opponent. An opponent who is called stronger must have
/// more power, and bring more points. Squads that are too weak or too strong for such opponents get fewer of them.
TEST_F(LeaguesTest, StrongerOpponentsShowMorePowerAndBringMore)
{
    // The trial victory is scored in a copy of the world, and its return value is the number of
    // points gained.
    const auto pointsFor = [this](const Rival& rival) {
        World copy = world;
        return Leagues::score(copy, rival, true);
    };
    // Each row holds the heroes' level, their enhancement and the number of opponents expected.
    // Level 0 stands for an empty squad, whose eight places are cleared below.
    for (const auto& [level, enhance, kinds] :
         {std::tuple{1, 0, 3}, {15, 0, 3}, {30, 0, 3}, {45, 0, 3}, {60, 40, 1}, {0, 0, 1}}) {
        SCOPED_TRACE(level);
        for (const Record& hero : world.all("hero")) {
            hero["level"] = level;
            hero["enhance"] = enhance;
        }
        if (level == 0)
            for (int place = 1; place <= 8; ++place) world.the("player_pvp")["hero" + std::to_string(place)] = 0;
        const int own = Squads::of(world).power();
        for (int list = 0; list < 20; ++list) {
            Opponents::offer(world);
            // The kinds run from the strongest, 1, to the weakest, 3, so the points may only stay
            // equal or fall. The start value also limits the first kind to 100 points.
            int offered = 0, least_points = 100;
            for (const int kind : {1, 2, 3}) {
                const Record opponent = world.find("opponent", "idx", kind);
                // An id of 0 means that no opponent of this kind is offered.
                if (opponent["id"] == 0) continue;
                ++offered;
                const Rival& rival = Rivals::find(opponent["id"]);
                if (kind == 1) EXPECT_GT(rival.power, own);
                if (kind == 3) EXPECT_LT(rival.power, own);
                EXPECT_LE(pointsFor(rival), least_points) << kind;
                least_points = pointsFor(rival);
                Opponents::next(world, kind);
            }
            EXPECT_EQ(offered, kinds) << own;
        }
    }
}

/// Very strong squads and empty ones only get one opponent.
TEST_F(LeaguesTest, NobodyPaysForTheSameOpponent)
{
    // Returns the cash that a new list costs while ten minutes of waiting are left.
    const auto priceOfNewList = [this] {
        const int cash = world.the("player")["cash"];
        world.the("player")["listup_remain"].countDown(600);
        Actions::answer(world, "pvp/ranking/RefreshList", {});
        return cash - world.the("player")["cash"];
    };
    Actions::answer(world, "pvp/ranking/BattleList", {});
    EXPECT_EQ(priceOfNewList(), 5);
    // The squad is now far too strong, and the list is requested again before the price is
    // measured, so that the offer fits the changed squad.
    for (const Record& hero : world.all("hero")) hero["enhance"] = 400;
    Actions::answer(world, "pvp/ranking/BattleList", {});
    EXPECT_EQ(priceOfNewList(), 0) << "strong";
    for (int place = 1; place <= 8; ++place) world.the("player_pvp")["hero" + std::to_string(place)] = 0;
    Actions::answer(world, "pvp/ranking/BattleList", {});
    EXPECT_EQ(priceOfNewList(), 0) << "empty";
}

TEST_F(LeaguesTest, RivalsHaveUniqueNames)
{
    std::set<std::string> names;
    for (const Rival& rival : Rivals::all()) {
        // `insert` reports false in `second` if an earlier rival has the same name.
        EXPECT_TRUE(names.insert(rival.name).second) << rival.name;
        EXPECT_GT(rival.power, 0) << rival.name;
        std::set<int> heroes;
        for (const Fighter& fighter : rival.squad.fighters) heroes.insert(fighter.hero_id);
        // The set drops duplicates, so the sizes differ as soon as a hero appears twice in a
        // squad.
        EXPECT_EQ(heroes.size(), rival.squad.fighters.size()) << rival.name;
    }
}

} // namespace
