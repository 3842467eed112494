// Battles between squads: their power must predict the winner, and the log must contain everything that happens.

#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <sstream>

#include "Files.h"
#include "Tables.h"
#include "squads/Fight.h"

namespace {

// The fixture shares its name with the namespace `Squads`. Inside the tests the plain name means
// this class, so functions of the namespace need the leading `::`.
class Squads : public testing::Test {
protected:
    static void SetUpTestSuite()
    {
        // Loads the tables once for all tests. This must come before any fixture is constructed,
        // because the members `gods` and `others` already build fighters.
        Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    }

    static Squad squadOf(std::initializer_list<int> heroes, int level = 20)
    {
        Squad squad;
        for (const int hero : heroes) {
            squad.fighters.push_back(::Squads::fighter(hero, level, 0));
            // Places count from 1 in the order of the list: the size is read after the fighter was
            // added.
            squad.fighters.back().place = int(squad.fighters.size());
        }
        return squad;
    }

    /// Returns the percentage of battles that `own` wins. Simulates many battles, so that luck has little influence.
    static double won(const Squad& own, const Squad& other)
    {
        constexpr unsigned battles = 400;
        int won = 0;
        // The seeds are always 0 to 399, so the same two squads give the same percentage at every
        // run. Tests can therefore compare results for equality. For example, 300 victories give
        // 75.
        for (unsigned seed = 0; seed < battles; ++seed) won += Fight(own, other, seed).won();
        return 100.0 * won / battles;
    }

    const Squad gods = squadOf({111, 211, 309, 411, 107, 205, 410, 110}),
                others = squadOf({112, 212, 310, 412, 108, 206, 409, 109});
};

// Works on a copy and multiplies both health and attack, so the caller's squad keeps its values.
Squad stronger(Squad squad, double by)
{
    for (Fighter& fighter : squad.fighters) {
        fighter.hp *= by;
        fighter.atk *= by;
    }
    return squad;
}

TEST_F(Squads, PowerPredictsTheWinner)
{
    struct Row {
        double ratio;
        int least, most;
    };
    // With 0.7 times the strength a squad may win at most a quarter of the battles, and with 1.3
    // times at least three quarters. Equal squads may land anywhere between.
    for (const auto& [ratio, least, most] : {Row{0.7, 0, 25}, Row{1, 25, 75}, Row{1.3, 75, 100}}) {
        const double share = won(stronger(gods, ratio), gods);
        EXPECT_TRUE(least <= share && share <= most) << ratio << " times the power wins " << share;
    }
}

TEST_F(Squads, GuardiansHaveThePowerThatTheFloorShows)
{
    for (const int hero : {101, 201, 301, 401})
        for (const int power : {2916, 19'998}) EXPECT_EQ(::Squads::guardian(hero, power).power(), power) << hero;
}

/// Between squads of equal power, the advantages that the arena's rules promise must decide the battle.
TEST_F(Squads, LineUpAndRacesMatter)
{
    const Squad mixed = squadOf({111, 211, 309, 411, 308, 410, 107, 205}); // no neighbours of the same race
    // Both squads have the same fighters, so any difference in victories comes from the places
    // alone.
    Squad ordered = mixed;
    ::Squads::arrange(ordered.fighters);
    EXPECT_GT(won(ordered, mixed), 60);

    const std::map<std::string, Squad> races = {{"Heaven", squadOf({105, 106, 107, 108})},
                                                {"Dark", squadOf({205, 206, 207, 208})},
                                                {"Mortal", squadOf({405, 406, 407, 408})},
                                                {"Nature", squadOf({305, 306, 307, 308})}};
    // The advantages form a circle: each race beats the next one, and Nature beats Heaven again.
    for (const auto& [race, beaten] :
         {std::pair{"Heaven", "Dark"}, {"Dark", "Mortal"}, {"Mortal", "Nature"}, {"Nature", "Heaven"}}) {
        ASSERT_EQ(races.at(race).fighters.front().race(), race);
        EXPECT_GT(won(races.at(race), races.at(beaten)), 60) << race;
    }
}

/// The automatic line-up must use the advantage of neighbours, however many places are open.
TEST_F(Squads, HeroesOfTheSameRaceStandSideBySide)
{
    const std::vector<Fighter> all = squadOf({111, 112, 110, 211, 212, 309, 310, 411}).fighters;
    // Tries the first two heroes, then three, up to all eight. A fighter without a companion of
    // its race is skipped, since it can have no such neighbour.
    for (std::size_t size = 2; size <= all.size(); ++size) {
        Squad squad{.fighters = {all.begin(), all.begin() + std::ptrdiff_t(size)}};
        ::Squads::arrange(squad.fighters);
        for (const Fighter& one : squad.fighters)
            if (std::ranges::count(squad.fighters, one.race(), &Fighter::race) > 1)
                EXPECT_TRUE(squad.isBesideOwnRace(one)) << one.race() << " in a squad of " << size;
    }
}

TEST_F(Squads, EachRuneHelpsItsRace)
{
    const Squad heaven = squadOf({111, 112, 109, 110, 107, 108, 105, 106});
    // The opponent dodges more than usual, which gives the `HitRate` rune something to overcome.
    Squad nimble = heaven;
    nimble.runes["DodgeRate"] = 0.1;
    const double without = won(heaven, nimble);
    for (const char* type : {"Atk", "Spd", "SkillRate", "Health", "HitRate", "DodgeRate", "CriRate", "HeavenAtk"}) {
        // Starts from a fresh copy for each type, so that the runes don't add up.
        Squad with = heaven;
        with.runes[type] = 0.554;
        EXPECT_GT(won(with, nimble), without) << type;
    }
    Squad dark = heaven;
    dark.runes["DarkAtk"] = 0.554;
    // A rune for another race must change nothing. Exact equality is possible because both sides
    // fight with the same seeds.
    EXPECT_EQ(won(dark, nimble), without);
}

/// The game shows how much power a rune adds. In battles, the rune must help as much.
TEST_F(Squads, RunesHelpAsMuchAsTheirShownPower)
{
    for (const char* type : {"Atk", "Spd", "SkillRate", "Health", "HitRate", "DodgeRate", "CriRate"}) {
        Squad with = gods;
        with.runes[type] = 0.385;
        // The opponent has no rune, but its health and attack are raised by the help that the rune
        // claims. A claim of 0.1 means 1.1 times the strength. If the claim is fair, neither side
        // dominates.
        const double share = won(with, stronger(gods, 1 + with.helpOfRunes()));
        EXPECT_TRUE(25 <= share && share <= 75) << type << " wins " << share;
    }
}

/// Low levels must help already, and the highest level more than the others.
TEST_F(Squads, EveryLevelOfARuneHelps)
{
    // Counts how often a text occurs in the logs of 400 battles against a boss. The search resumes
    // one character after each find, and it ends when nothing more is found.
    const auto times = [this](const std::string& what, const char* rune, double value) {
        Squad with = gods;
        with.runes[rune] = value;
        int times = 0;
        for (unsigned seed = 0; seed < 400; ++seed) {
            // The fight needs a name here: `log` is a reference into it and must not outlive it.
            const Fight fight(with, ::Squads::boss(111, gods.power(), 1e9), seed);
            const std::string& log = fight.field().log();
            for (std::size_t at = log.find(what); at != log.npos; at = log.find(what, at + 1)) ++times;
        }
        return times;
    };
    // A low value of 0.12 must already bring over 4 % more casts. Going from 0.15 to 0.32 must
    // more than halve the misses.
    EXPECT_GT(times(" casts 2", "SkillRate", 0.12), 1.04 * times(" casts 2", "SkillRate", 0));
    EXPECT_LT(times(" misses b", "HitRate", 0.32), 0.5 * times(" misses b", "HitRate", 0.15));
}

/// Follows the health of all warriors through the log, line by line.
TEST_F(Squads, LogContainsEveryChangeOfHealth)
{
    const Fight fight(gods, others, 7), same(gods, others, 7);
    std::map<std::string, double> hp;
    // Starts an account for each warrior with its full health. Names are the keys, so they must be
    // unique within a battle.
    for (const Warrior& warrior : fight.field().warriors()) hp[warrior.name] = warrior.full_hp;
    std::istringstream lines(fight.field().log());
    int last = 0;
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line);
        int frame = 0;
        double amount = 0, left = 0;
        std::string who, what, whom;
        // A line starts with the frame, the warrior and a verb. The verb decides what follows:
        // "loses" has an amount and the rest, while an attack or a healing names its target first.
        words >> frame >> who >> what;
        EXPECT_GE(frame, last) << line;
        last = frame;
        if (what == "falls") EXPECT_EQ(hp[who], 0) << line;
        // Books the loss and compares in one step; the macro evaluates its arguments once. From
        // 500, a line "loses 20 480" must leave 480.
        if (what == "loses" && words >> amount >> left) EXPECT_EQ(hp[who] -= amount, left) << line;
        // Warriors whose health is used up can't hit or smite. "strikes" is not held to this rule.
        if (what == "hits" || what == "smites") EXPECT_GT(hp[who], 0) << line;
        if (what == "hits" || what == "smites" || what == "strikes" || what == "heals") {
            words >> whom >> amount >> left;
            EXPECT_EQ(hp[whom] += what == "heals" ? amount : -amount, left) << line;
        }
    }
    // The account must end at the warriors' real health. A change that the log omits would show
    // here at the latest.
    for (const Warrior& warrior : fight.field().warriors()) EXPECT_EQ(hp[warrior.name], warrior.hp) << warrior.name;
    EXPECT_EQ(fight.field().log(), same.field().log());
}

/// The descriptions of skills promise damage "each second for 3 s".
TEST_F(Squads, FireAndPoisonHurtOnceASecond)
{
    // The number of frames in a second. An effect that lasts 72 frames must hurt 72 / 24 = 3
    // times.
    constexpr int second = 24;
    std::map<std::string, int> checked;
    // Each hero fights alone, so the effects in the log can be assigned to it.
    for (const Record& hero : Tables::rows("HeroModelList")) {
        const Fight fight(squadOf({hero["id"]}), ::Squads::boss(111, 1, 1e9), 1);
        std::istringstream lines(fight.field().log());
        std::string effect;
        int began = 0, lasts = 0, times = 0;
        for (std::string line; std::getline(lines, line);) {
            std::istringstream words(line);
            int frame = 0;
            std::string who, what;
            words >> frame >> who >> what;
            // An effect is judged at the first line after its last frame. If it began at frame 10
            // and lasts 72, damage at frame 82 still counts, and a line at 83 closes it. An effect
            // still open when the log ends is not judged.
            if (!effect.empty() && frame > began + lasts) {
                EXPECT_EQ(times, lasts / second) << effect << " by hero " << hero["id"].text();
                ++checked[effect];
                effect.clear();
            }
            // Comes after the closing of an old effect and before the start of a new one, so that
            // damage is counted for the right effect.
            times += what == "loses";
            if (what != "burn" && what != "poison") continue;
            effect = what;
            began = frame;
            // A new effect restarts the count, even if the previous one has not run out; that one
            // is then not judged.
            times = 0;
            words >> lasts;
        }
    }
    // Without these two checks, the test would pass if no hero ever caused fire or poison.
    EXPECT_GT(checked["burn"], 0);
    EXPECT_GT(checked["poison"], 0);
}

TEST_F(Squads, DamageToABossCounts)
{
    // Both fights use the same boss and seed, so they differ in the strength of the squad alone.
    const Fight weak(gods, ::Squads::boss(111, gods.power(), 1e9), 1),
        strong(stronger(gods, 2), ::Squads::boss(111, gods.power(), 1e9), 1);
    EXPECT_TRUE(strong.won());
    EXPECT_GT(strong.damage(), 1.5 * weak.damage());
    EXPECT_FALSE(Fight(gods, ::Squads::boss(111, 5 * gods.power(), 1e9), 1).won());
}

/// Heroes with more health survive longer, and do more damage to the boss.
TEST_F(Squads, HealthHelpsAgainstABoss)
{
    Squad healthy = gods;
    // Attack stays as it was, so additional damage can come only from fighting longer.
    for (Fighter& fighter : healthy.fighters) fighter.hp *= 1.5;
    const auto damageOf = [&](const Squad& squad) {
        double sum = 0;
        for (unsigned seed = 0; seed < 100; ++seed)
            sum += double(Fight(squad, ::Squads::boss(111, 2 * gods.power(), 1e9), seed).damage());
        return sum;
    };
    EXPECT_GT(damageOf(healthy), 1.2 * damageOf(gods));
}

} // namespace
