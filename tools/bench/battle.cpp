// Measures how long a crowded battle takes to calculate and to draw, and whether memory grows from battle to battle.

#include <filesystem>
#include <sstream>
#include <stdexcept>

#include "bench.h"
#include "game/common/DefenceEngine.h"
#include "game/common/InterSwf.h"
#include "game/data/constant/ConstDefence3.h"
#include "platform/Classes.h"
#include "platform/FileUtil.h"
#include "platform/Module.h"
#include "platform/Screen.h"
#include "platform/Stage.h"
#include "rules/Battle.h"

namespace {

/// Sends 16 enemies along each of the seven routes: one in the first frame, and then 15 more. The enemies have too many
/// hit points to be defeated.
constexpr const char* crowd =
    "<script>1000000,0|1,1,1,15,20+1,3,2,15,20+1,5,3,15,20+1,7,4,15,20+1,9,5,15,20+1,13,6,15,20+"
    "1,1,7,15,20</script>";
/// Three skills that are cast just before the measurement begins.
constexpr const char* casts =
    "<scenario><event_list><event id=\"1\" cond=\"frame\" value=\"305\"><skill id=\"7\" x=\"400\" y=\"400\" atk=\"9\"/>"
    "<skill id=\"14\" x=\"600\" y=\"420\" atk=\"9\"/><skill id=\"21\" x=\"800\" y=\"420\" "
    "atk=\"9\"/></event></event_list></scenario>";
// The skills are cast at frame 305, so they are 5 frames old when the measurement starts. A change
// to either number has to keep the cast shortly before `all_there`.
constexpr int all_there = 310, ///< the frame at which all enemies have arrived
    watched = 20;              ///< number of measured frames

Element element(const char* markup)
{
    return Element::parse(markup).root;
}

// Reading the key with `>>` drops the line break at its end. A failed module throws; nothing
// catches that in the benchmark's child process, so it aborts and the whole program exits with 1.
void load(const std::string& folder, const std::string& module)
{
    std::string key;
    std::istringstream(FileUtil::read(folder + "/modules/key.txt")) >> key;
    const std::string reason = Module::load(FileUtil::read(folder + "/modules/" + module + ".module"), key, module);
    if (!reason.empty()) throw std::runtime_error(module + ": " + reason);
}

void benchRules()
{
    const defence::Models models(ConstDefence3::TOWER_MODEL_XML.read(), ConstDefence3::SHOT_MODEL_XML.read(),
                                 ConstDefence3::BULLET_MODEL_XML.read(), ConstDefence3::SKILL_MODEL_XML.read(),
                                 ConstDefence3::ENEMY_MODEL_XML.read());
    const defence::Battle::Documents first{ConstDefence3::TUTORIAL_MAP.read(), ConstDefence3::TUTORIAL_SPAWN.read(),
                                           Element(), ConstDefence3::TUTORIAL_HERO.read()};
    // Only the script and the scenario are replaced, so the crowd meets the map and the heroes of
    // the tutorial.
    defence::Battle::Documents crowded = first;
    crowded.script = element(crowd);
    crowded.scenario = element(casts);
    defence::Battle battle(models, crowded, 1);
    while (battle.frames() < all_there) battle.frame();
    // This has to run exactly once. The battle keeps its state, so a second run would find frame
    // 330 already reached and do nothing, and `milliseconds()` would return that run as the
    // fastest.
    const double frames = milliseconds(
        [&] {
            while (battle.frames() < all_there + watched) battle.frame();
        },
        1);
    report("rules-of-a-frame-with-100-enemies-ms", frames / watched, 1);

    constexpr int battles = 20;
    const double all = milliseconds(
        [&] {
            // Every run repeats the seeds 0 to 19, so all runs do the same work and the fastest
            // one is a fair figure.
            for (unsigned seed = 0; seed < battles; ++seed)
                for (defence::Battle one(models, first, seed); !one.isOver();) one.frame();
        },
        30); // many runs, because other processes disturb such a short measurement
    // Milliseconds for one battle equal seconds for a thousand: if 20 battles take 40 ms, one
    // takes 2 ms and a thousand take 2 s.
    report("a-thousand-battles-of-8-towers-seconds", all / battles, 3);
}

/// Measures whether memory grows from battle to battle.
void benchMemory(DefenceEngine& engine, Screen& screen)
{
    constexpr int warm = 2, battles = 20, between_pictures = 25;
    bool over = false;
    // The callback writes to `over` by reference. `listening` is declared later and is therefore
    // destroyed first.
    const auto listening = InterSwf::defence_result_updater.watch([&](int, const std::string&) { over = true; });
    double before = 0;
    for (int i = 1; i <= battles; ++i) {
        engine.prepare(i, ConstDefence3::TUTORIAL_MAP.read(), ConstDefence3::TUTORIAL_SPAWN.read(), Element(),
                       ConstDefence3::TUTORIAL_HERO.read());
        engine.start();
        // The flag is still true from the battle before. Without this line, the loop would be
        // skipped from the second battle on.
        over = false;
        int frame = 0;
        while (!over) {
            Stage::frame();
            // Draws frames 0, 25, 50 and so on. That is enough to include the memory for drawing
            // without spending most of the time on it.
            if (frame++ % between_pictures == 0) screen.draw(Stage::root());
        }
        // The first two battles may fill caches that stay in memory, so the comparison starts
        // after them.
        if (i == warm) before = megabytes();
    }
    // Compares the memory after battle 20 with that after battle 2. From 200 MB, the limit of 1.05
    // allows growth to 210 MB over 18 battles.
    report("memory-after-20-battles-over-2", megabytes() / before, 1.05);
}

void benchPicture()
{
    Stage::reset();
    Stage::start();
    const auto engine = std::dynamic_pointer_cast<DefenceEngine>(Classes::make("game.play3.Play3Base"));
    engine->create(ConstDefence3::TOWER_MODEL_XML.read(), ConstDefence3::SHOT_MODEL_XML.read(),
                   ConstDefence3::BULLET_MODEL_XML.read(), ConstDefence3::SKILL_MODEL_XML.read(),
                   ConstDefence3::ENEMY_MODEL_XML.read());
    Stage::root().add(engine);
    engine->prepare(1, ConstDefence3::TUTORIAL_MAP.read(), element(crowd), element(casts),
                    ConstDefence3::TUTORIAL_HERO.read());
    engine->start();
    const auto screen = Screen::memory(1);
    // Every frame is drawn, not just calculated, so that pictures created along the way don't
    // count in the measurement.
    for (int i = 0; i < all_there; ++i) {
        Stage::frame();
        screen->draw(Stage::root());
    }
    // The value is the whole drawing time divided by that of the draw calls alone. If a frame
    // takes 15 ms and listing its content takes 5 ms of that, the result is 15 / 10 = 1.5, just at
    // the limit.
    report("frame-of-a-battle-over-its-draw-calls", overDrawCalls(*screen, watched), 1.5);
    // Continues with the same engine and screen, so the memory check also covers an engine that is
    // prepared again and again.
    benchMemory(*engine, *screen);
    Stage::reset();
}

} // namespace

// Both modules are loaded before any measurement. If one fails, no figure is printed for this
// group.
void benchBattle(const std::string& folder)
{
    load(folder, "DefenceResource");
    load(folder, "Defence3");
    benchRules();
    benchPicture();
}
