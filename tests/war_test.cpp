// The rules of the conquest, without a server: whole wars and single orders.

#include <gmock/gmock.h>

#include "Files.h"
#include "Tables.h"
#include "conquest/War.h"

namespace {

using namespace conquest;
using testing::Each;
using testing::Gt;

// Checks the rules of a war by giving orders as text, playing on by ticks and reading heroes,
// places and points. Seats 0 to 2 form the first team, 3 to 5 the second and 6 to 8 the third.
// heroes() lists the five heroes of seat 0 first, then those of seat 1, so index 15 is the first
// hero of seat 3. In a Calm war, the heroes wait for orders; tests about heroes who act alone use
// War or call playTo directly. On the map, H is a home: 2, 7 and 18.
const char* const meadow = "fvH stvs Hv*tf vtvv fsH";
/// Places in `meadow`, counted from 0 without the spaces. `home` is the home of the first team.
constexpr int throne = 9, home = 2, village = 5, shrine = 0;
// The war counts its time in ticks, so limits given in seconds are multiplied by this.
constexpr int second = ticks_a_second;

std::vector<std::vector<Soldier>> armies()
{
    return std::vector<std::vector<Soldier>>(seats, std::vector<Soldier>(heroes_each, {101, 70, 560}));
}

/// A war in which only the test gives orders.
struct Calm : War {
    Calm() : War(Land(meadow), armies(), 1) {}

    // Heroes without orders soon act by themselves. Leading all five before each tick prevents
    // this without moving them.
    void step()
    {
        for (int player = 0; player < seats; ++player) order(player, "lead 0 1 2 3 4");
        playTo(now() + 1);
    }

    void wait(double seconds)
    {
        for (const int end = now() + int(seconds * second); now() < end;) step();
    }

    /// Runs the war until the condition is true. Returns how many seconds this took.
    template <class Condition>
    double secondsUntil(Condition condition)
    {
        const int before = now();
        while (!condition() && !isOver()) step();
        // If the war ends first, this is the time until its end, so callers that need the
        // condition must check it themselves.
        return double(now() - before) / second;
    }

    int standingAt(int place, int team) const
    {
        return int(std::ranges::count_if(
            heroes(), [&](const Hero& hero) { return hero.stands() && hero.place == place && hero.team == team; }));
    }
};

TEST(War, EachHomeOfALandCanWin)
{
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    int lands = 0;
    for (const Record& land : Tables::rows("conquest")) {
        const std::string plan = land["plan"].text();
        if (plan.empty()) continue;
        ++lands;
        std::array<int, teams> won{};
        for (unsigned seed = 0; seed < 60; ++seed) {
            War war(Land(plan), armies(), seed);
            war.playTo(war_ticks);
            ASSERT_TRUE(war.isOver());
            ++won[war.winner()];
        }
        // Three equal teams would win about 20 of the 60 wars each. More than 10 leaves room for
        // chance, but finds a home that is much worse than the others.
        EXPECT_THAT(won, Each(Gt(10))) << plan << " " << testing::PrintToString(won);
    }
    EXPECT_GT(lands, 0);
}

/// A restarted server repeats all orders to restore a war, so the result must be the same.
TEST(War, SameOrdersLeadToTheSameResult)
{
    const auto play = [](int steps, const char* refused = nullptr) {
        War war(Land(meadow), armies(), 3);
        war.playTo(100);
        war.order(4, "go 9 0 1 2");
        war.playTo(300);
        if (refused) EXPECT_NE(war.order(5, refused), "");
        // The last step ends exactly at war_ticks for any number of steps, because the division
        // comes last. One long step and 599 short ones must give the same war.
        for (int step = 1; step <= steps; ++step) war.playTo(war_ticks * step / steps);
        return std::tuple(war.points(0), war.points(1), war.points(2), war.players()[4].score);
    };
    EXPECT_EQ(play(1), play(599));
    for (const char* refused : {"go 3 0 7", "healing 0", "fly"})
        EXPECT_EQ(play(1, refused), play(1)) << refused << " must not be stored";
}

TEST(War, UndefendedPlacesAreCaptured)
{
    // The time shrinks with the number of heroes: one needs 12 seconds for a village, three need
    // 12 / 3 = 4. The home of the third team takes longer: five heroes need 15.
    for (const auto& [heroes, place, lasts] :
         {std::tuple{" 0", village, 12}, {" 0 1 2", village, 4}, {" 0 1 2 3 4", 18, 15}}) {
        Calm war;
        // All heroes of the third team leave their home, place 18.
        war.order(6, "go 17 0 1 2 3 4");
        war.order(7, "go 17 0 1 2 3 4");
        war.order(8, "go 17 0 1 2 3 4");
        war.order(0, "go " + std::to_string(place) + heroes);
        // Waits for the arrival, so the way there isn't part of the measured time.
        war.secondsUntil([&, place = place] { return war.standingAt(place, 0) > 0; });
        const double took = war.secondsUntil([&, place = place] { return war.holdings()[place].team == 0; });
        EXPECT_NEAR(took, lasts, 1) << place << heroes;
        const int before = war.points(0);
        war.wait(5);
        EXPECT_EQ(war.points(0), before + 4) << "the home and the new place bring two points each";
        EXPECT_EQ(war.players()[0].taken, 1);
        war.order(0, "seat 102 70 560");
        EXPECT_EQ(war.players()[0].taken, 0) << "the next player on this seat hasn't captured anything";
    }
}

TEST(War, TheLastMinuteCountsTwice)
{
    Calm war;
    war.wait(500);
    // The home brings 2 points every 5 seconds: 40 seconds give 8 * 2 = 16. The next 60 are the
    // last minute, from 540 on, and give 12 * 2 * 2 = 48.
    for (const auto& [seconds, points] : {std::pair{40, 16}, {60, 48}}) {
        const int before = war.points(0);
        war.wait(seconds);
        EXPECT_EQ(war.points(0) - before, points) << "points of the home alone, until " << war.now() / second;
    }
}

TEST(War, EvenFightsLastLonger)
{
    struct {
        std::vector<std::pair<int, const char*>> sent;
        double least, most;
    } const cases[] = {
        {{{0, "go 9 0"}, {3, "go 9 0"}}, 15, 33},
        {{{0, "go 9 0 1 2 3 4"}, {1, "go 9 0 1 2 3 4"}, {3, "go 9 0 1 2"}}, 5, 12},
    };
    for (const auto& [sent, least, most] : cases) {
        Calm war;
        for (const auto& [player, order] : sent) war.order(player, order);
        war.secondsUntil([&] { return war.standingAt(throne, 0) > 0 && war.standingAt(throne, 1) > 0; });
        const double took =
            war.secondsUntil([&] { return war.standingAt(throne, 0) == 0 || war.standingAt(throne, 1) == 0; });
        EXPECT_GT(took, least);
        EXPECT_LT(took, most);
        war.wait(26);
        EXPECT_THAT(war.heroes(), Each(testing::Field(&Hero::hp, Gt(0)))) << "fallen heroes must be home again";
    }
}

/// Orders may arrive twice, too late, or for heroes who can't carry them out.
TEST(War, InvalidAndRepeatedOrdersAreIgnored)
{
    Calm war;
    for (const int nobodys : {-1, seats}) EXPECT_EQ(war.order(nobodys, "come"), "unknown");
    // The last argument numbers a player's orders. A number that isn't higher than the player's
    // last one is answered with "", like a success, but changes nothing. Orders without a number
    // aren't compared.
    EXPECT_EQ(war.order(0, "go 5 0", 7), "");
    war.wait(3);
    EXPECT_EQ(war.order(0, "go 2 0", 8), "");
    EXPECT_EQ(war.order(0, "go 5 0", 7), "") << "an older order must be ignored";
    EXPECT_EQ(war.heroes()[0].goal, home);
    war.wait(3.5);
    EXPECT_EQ(war.standingAt(home, 0), 15) << "a hero on a road must turn back at once";

    // The land has places 0 to 18 and a player has heroes 0 to 4, so 19 and 5 are the first
    // numbers that are too high.
    for (const char* wrong : {"", "go", "go 19 0", "go -1 0", "go 3 5", "go 3 -1", "fly 3", "go x"})
        EXPECT_EQ(war.order(0, wrong), "unknown") << wrong;
    EXPECT_EQ(war.order(3, "lightning 2"), "useless") << "heroes at home must be safe";
    for (const char* power : {"lightning 2", "healing 2", "courage 5"}) EXPECT_EQ(war.order(0, power), "useless");
    war.order(0, "go 5 0 1 2 3 4");
    war.wait(9);
    // Player 0 has already sent number 8, yet 5 is accepted here: the numbers are counted for each
    // player alone. The strike takes 0.3 of the health.
    EXPECT_EQ(war.order(3, "lightning 5", 5), "");
    EXPECT_NEAR(war.heroes()[0].health(), 0.7, 0.01);
    EXPECT_EQ(war.order(3, "lightning 5", 5), "") << "an order that arrives twice must be carried out once";
    EXPECT_EQ(war.order(3, "lightning 5", 6), "rests");
    EXPECT_NEAR(war.heroes()[0].health(), 0.7, 0.01);
    EXPECT_EQ(war.order(0, "healing 5"), "");
    EXPECT_EQ(war.heroes()[0].health(), 1);

    EXPECT_EQ(war.order(4, "lightning 5"), "struck") << "heroes who were struck must be safe for a while";
    // Three strikes leave 1 - 3 * 0.3 = 0.1 of the health, and the fourth fells the heroes. Player
    // 4 can strike now, so the refusal before didn't use up the power.
    for (const int player : {4, 5, 6, 7}) {
        war.wait(15);
        EXPECT_EQ(war.order(player, "lightning 5"), "");
    }
    EXPECT_EQ(war.order(0, "go 2 0 1 2 3 4"), "fallen");
    EXPECT_EQ(war.order(0, "come"), "");
    war.step();
    EXPECT_EQ(war.standingAt(home, 0), 15) << "the heroes must be ready when a player comes late";
    war.playTo(war_ticks);
    EXPECT_EQ(war.order(0, "go 5 0"), "over");
}

/// Heroes of an absent player fight by themselves, and obey again when the player is back.
TEST(War, HeroesOfAbsentPlayersFightByThemselves)
{
    Calm war;
    war.wait(1);
    // From here on, nobody gives orders. After 49 seconds the heroes still wait; after 74, some
    // have left.
    war.playTo(50 * second);
    EXPECT_EQ(war.standingAt(home, 0), 15);
    war.playTo(75 * second);
    EXPECT_LT(war.standingAt(home, 0), 15);
    for (int player = 0; player < 3; ++player) war.order(player, "go 2 0 1 2 3 4");
    war.wait(59);
    EXPECT_EQ(war.standingAt(home, 0), 15);
    // Three numbers describe a hero, so this seat gets two heroes instead of five: 15 - 3 = 12.
    EXPECT_EQ(war.order(0, "seat 102 70 560 103 70 560"), "");
    EXPECT_EQ(war.standingAt(home, 0), 12) << "the new player has only two heroes";
}

/// A player who leads one hero or uses a power doesn't stop the other heroes. The powers are left to this player.
TEST(War, HeroesWithoutOrdersFightByThemselves)
{
    // The number tells how many of the player's five heroes still have their home as goal after 20
    // seconds: those named in "go" or "lead". A power or an empty "lead" holds nobody.
    for (const auto& [order, waiting] : {std::pair{"go 2 0", 1}, {"lead 0 1", 2}, {"courage 2", 0}, {"lead", 0}}) {
        War war(Land(meadow), armies(), 1);
        EXPECT_EQ(war.order(0, order), "");
        war.playTo(20 * second);
        const auto own = war.heroes().begin();
        EXPECT_EQ(std::ranges::count(own, own + heroes_each, home, &Hero::goal), waiting) << order;
        // power_ready changes when a power is used, so an equal value after the next 55 seconds
        // shows that the heroes left the powers alone.
        const int ready = war.players()[0].power_ready;
        war.playTo(ready + 55 * second);
        EXPECT_EQ(war.players()[0].power_ready, ready) << order;
    }
}

/// Heroes hold the place to which they were sent, until the player has given no order at all for a minute.
TEST(War, HeroesHoldTheirPlaceWhileThePlayerLeadsOthers)
{
    War war(Land(meadow), armies(), 1);
    // Hero 0 is led just once, but orders to another hero keep it in place, too. Pauses of 55
    // seconds are short enough; the 55 + 20 = 75 at the end are too long.
    for (const char* next : {"lead 0", "lead 1", "lead 1", "lead 1"}) {
        EXPECT_EQ(war.heroes()[0].goal, home) << secondsOf(war.now());
        EXPECT_EQ(war.order(0, next), "");
        war.playTo(war.now() + 55 * second);
    }
    EXPECT_EQ(war.heroes()[0].goal, home);
    war.playTo(war.now() + 20 * second);
    EXPECT_NE(war.heroes()[0].goal, home);
}

/// Heroes who are back after a fall don't wait at home while the player leads others.
TEST(War, HeroesFightOnAfterAFall)
{
    Calm war;
    const Hero& hero = war.heroes()[0];
    war.order(0, "go 9 0"); // the throne, where many enemies wait
    for (int player = 3; player < 6; ++player) war.order(player, "go 9 0 1 2 3 4");
    war.secondsUntil([&] { return hero.hasFallen(); });
    ASSERT_TRUE(hero.hasFallen());
    war.order(0, "lead 0"); // arrives too late
    // Long enough for the hero to come back and set out again. Leading hero 1 in each tick shows
    // that the player is present, so hero 0 doesn't act because of an absent player.
    for (const int end = war.now() + back_after + 10 * second; war.now() < end;) {
        war.order(0, "lead 1");
        war.playTo(war.now() + 1);
    }
    EXPECT_FALSE(hero.hasFallen());
    EXPECT_NE(hero.goal, home);
}

TEST(War, ShrinesTowersAndHomesHelpTheirOwner)
{
    Calm war;
    war.order(0, "go 0 0 1");
    war.wait(30);
    EXPECT_EQ(war.holdings()[shrine].team, 0);
    // One shrine adds a tenth to the strength of its team: 1 + 0.1.
    EXPECT_NEAR(war.strength(0), 1.1, 1e-9);
    war.order(0, "go 10 2 3 4"); // the tower beside the throne
    war.order(3, "go 9 0");
    war.wait(40);
    ASSERT_EQ(war.holdings()[10].team, 0);
    EXPECT_LT(war.heroes()[15].health(), 0.6) << "the tower must reach the throne";
    war.order(3, "go 7 0");
    war.wait(40);
    EXPECT_EQ(war.heroes()[15].health(), 1) << "heroes must recover at home";
}

} // namespace
