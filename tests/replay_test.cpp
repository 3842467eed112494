// Replays of battles whose result comes from the server, shown by the module that players download.

#include <gtest/gtest.h>

#include "Files.h"
#include "OnlineTest.h"
#include "Tables.h"
#include "game/common/BattleEngine.h"
#include "game/common/InterSwf.h"
#include "platform/Classes.h"
#include "platform/FileUtil.h"
#include "platform/Screen.h"
#include "platform/Stage.h"
#include "platform/TextField.h"
#include "squads/Fight.h"

namespace {

// Fights a battle between two squads of eight, takes the reply as XML text and plays it through
// one engine on the stage, frame by frame, without waiting in real time. `answer()` makes the
// text, `begin()` prepares and starts it, and `untilItEnds()` or taps take it to its end. The
// engine serves all replays of a test, and `ends_` isn't reset between them, so tests compare it
// with a running total.
class Replay : public OnlineTest {
protected:
    void SetUp() override
    {
        Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
        login();
        engine_ = std::dynamic_pointer_cast<::BattleEngine>(Classes::make("game.battle.BattleBase"));
        Stage::root().add(engine_);
    }

    static Squad squadOf(const std::string& name, int level)
    {
        Squad squad{.name = name};
        // Places count from 1 in this order, so hero 111 gets place 1 and hero 410 place 8.
        // `InvalidLogLeadsToTheResult` searches the reply for hero 111 and for places 1 and 2, so
        // it depends on this list.
        for (const int hero : {111, 411, 309, 207, 107, 404, 308, 410}) {
            squad.fighters.push_back(Squads::fighter(hero, level, 0));
            squad.fighters.back().place = int(squad.fighters.size());
        }
        return squad;
    }

    static std::string answer(int own_level = 30)
    {
        Reply reply("en");
        Fight(squadOf("Ardent", own_level), squadOf("<b>Foe&", 20), 1).write(reply.root(), "arena-1");
        return reply.text();
    }

    // Runs frames until the engine reports that it is ready, then starts the replay from within
    // that callback. A battle with an invalid log must get this far too.
    void begin(const std::string& battle)
    {
        ready_ = 0;
        engine_->prepare(Element::parse(battle).root, [this] {
            ++ready_;
            engine_->start();
        });
        EXPECT_TRUE(until([this] {
            Stage::frame();
            return ready_ == 1;
        }));
    }

    /// Returns the duration in seconds, or 0 if the replay hasn't ended after a minute.
    double untilItEnds()
    {
        constexpr int a_minute = 60 * Stage::frames_per_second;
        // Earlier replays have already raised `ends_`, so only an increase counts as this one's
        // end.
        const int before = ends_;
        for (int frame = 1; frame <= a_minute; ++frame) {
            Stage::frame();
            if (ends_ > before) return double(frame) / Stage::frames_per_second;
        }
        return 0;
    }

    static std::string picture()
    {
        // The process id keeps tests that run in parallel from overwriting each other's picture.
        const std::string file = testing::TempDir() + "korvanth-replay-" + std::to_string(::getpid()) + ".png";
        const auto screen = Screen::memory(0.25);
        screen->draw(Stage::root());
        screen->savePng(file);
        const std::string png = FileUtil::read(file);
        std::remove(file.c_str());
        return png;
    }

    std::string read(const std::string& part) const { return engine_->part<TextField>(part).text(); }

    std::shared_ptr<::BattleEngine> engine_;
    int ready_ = 0, ends_ = 0;
    Registration listening_ = InterSwf::battle_end_updater.watch([this] { ++ends_; });
};

TEST_F(Replay, ShowsWhoWonAndEndsOnce)
{
    // The foe's level is 20, so level 30 wins and level 12 loses.
    for (const auto& [level, winner] : {std::pair{30, "Ardent wins!"}, {12, "<b>Foe& wins!"}}) {
        begin(answer(level));
        EXPECT_EQ(read("own.text_name"), "Ardent");
        EXPECT_EQ(read("other.text_name"), "<b>Foe&"); // names aren't markup
        const double lasts = untilItEnds();
        EXPECT_GT(lasts, 8);
        EXPECT_LT(lasts, 40);
        EXPECT_EQ(read("outcome.plate.text_outcome"), winner);
    }
    // A late second report from the last replay would raise the count to 3.
    seconds(2);
    EXPECT_EQ(ends_, 2);
}

TEST_F(Replay, FirstTapSpeedsItUpAndSecondEndsIt)
{
    begin(answer());
    const double lasts = untilItEnds();
    begin(answer());
    tap(Point{640, 400});
    EXPECT_LT(untilItEnds(), 0.75 * lasts);
    begin(answer());
    tap(Point{640, 400});
    // The two replays before this one ended once each, so the first tap hasn't ended the third.
    EXPECT_EQ(ends_, 2);
    tap(Point{640, 400});
    EXPECT_EQ(ends_, 3);
    tap(Point{640, 400});
    // A tap after the end must not report another one, even within a minute.
    EXPECT_EQ(untilItEnds(), 0);
}

TEST_F(Replay, WaitsForPicturesButNotForEver)
{
    constexpr int a_moment = Stage::frames_per_second, long_enough = 5 * Stage::frames_per_second;
    ready_ = 0;
    engine_->prepare(Element::parse(answer()).root, [this] { ++ready_; });
    const auto readyAfter = [this](int frames) {
        // Runs frames without `Http::wait()`, so that no pictures arrive.
        for (int frame = 0; frame < frames; ++frame) Stage::frame();
        return ready_;
    };
    EXPECT_EQ(readyAfter(a_moment), 0);
    // Each update toggles the pause: this one halts the wait, and the next resumes it.
    InterSwf::inter_battle_pause.update();
    EXPECT_EQ(readyAfter(long_enough), 0) << "the replay must not begin while the player is asked whether to leave";
    InterSwf::inter_battle_pause.update();
    EXPECT_EQ(readyAfter(long_enough), 1);
}

TEST_F(Replay, PauseStopsAllAnimations)
{
    InterSwf::inter_battle_pause.update(); // a pause before the replay begins must have no effect
    begin(answer());
    seconds(6);
    InterSwf::inter_battle_pause.update();
    seconds(0.1);
    const std::string still = picture();
    seconds(3);
    // `EXPECT_EQ` would print the bytes of both PNGs on failure.
    EXPECT_TRUE(picture() == still);
    EXPECT_EQ(untilItEnds(), 0);
    InterSwf::inter_battle_pause.update();
    // A replay lasts more than 8 seconds and 6 have been played, so more than 2 must remain.
    EXPECT_GT(untilItEnds(), 2);
    InterSwf::inter_battle_pause.update();
    begin(answer()); // a new replay runs even if the last one was paused
    EXPECT_GT(untilItEnds(), 8);
}

// Changes only the first occurrence. If there is none, `replace()` throws after the failed
// expectation, so a changed reply format can't pass unnoticed.
std::string replaced(std::string text, const std::string& what, const std::string& by)
{
    const std::size_t at = text.find(what);
    EXPECT_NE(at, std::string::npos) << what;
    return text.replace(at, what.size(), by);
}

TEST_F(Replay, InvalidLogLeadsToTheResult)
{
    const std::string good = answer(), events = "<events>";
    const std::size_t first = good.find(events) + events.size(), end = good.find("</events>");
    // Swaps the text between the event tags and keeps the rest of the reply, including the squads,
    // valid.
    const auto with = [&](const std::string& log) { return good.substr(0, first) + log + good.substr(end); };
    std::string endless;
    for (int i = 0; i < 200'000; ++i) endless += "24 a1 hits b1 1 900\n";
    const std::string bad[] = {
        "<response/>",
        "<response><battle/></response>",
        "<response><battle><result>Win</result></battle></response>",
        with(""),
        with(good.substr(first, (end - first) / 2)),
        with("-5 a1 hits b1 1 900"),
        with("24 a9 hits b1 1 900"),
        with("24 a1 hits c1 1 900"),
        with("24 a1 dances"),
        with("24 a1 casts 9"),
        with("24 a1 hits b1 nan -7"),
        with("99999999999 a1 falls"),
        with(endless),
        replaced(good, "<hero_id>111</hero_id>", "<hero_id>-1</hero_id>"),
        replaced(good, "<place>1</place>", "<place>77</place>"),
        replaced(good, "<place>2</place>", "<place>1</place>"),
        replaced(good, "<frames>", "<frames>9"),
    };
    int ended = 0;
    for (const std::string& battle : bad) {
        begin(battle);
        ++ended;
        // Exactly one end is due per battle, since a surplus one would push `ends_` past `ended`.
        // The message is cut because the endless log alone has 200,000 lines of 20 characters, or
        // 4 million.
        EXPECT_TRUE(until([&] { return ends_ == ended; })) << battle.substr(0, 300);
    }
}

} // namespace
