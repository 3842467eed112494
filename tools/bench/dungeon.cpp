// Measures whether the dungeon's floors scroll smoothly, and how much CPU time the boss raid's page needs while nothing
// happens.

#include <ctime>

#include "bench.h"
#include "game/control/GameVarControl.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/page/Page.h"
#include "platform/Clock.h"
#include "platform/Http.h"
#include "platform/Screen.h"
#include "platform/Stage.h"

namespace {

constexpr double frame = 1000.0 / Stage::frames_per_second;

void show(Screen& screen)
{
    Http::poll();
    Clock::turn(Clock::now() + frame);
    screen.draw(Stage::root());
}

void open(Screen& screen, const char* page, const char* welcome)
{
    GameVarControl::save(welcome, true);
    GameView::loadPage(page);
    do {
        Http::wait(frame);
        show(screen);
    } while (Http::active());
}

/// Drags through the floors and returns the time of the longest frame, in milliseconds.
double longestWhileDragging(Screen& screen)
{
    constexpr double way = 900, step = 100;

    double longest = frame;
    for (int pull = 0; pull < 40; ++pull) {
        Stage::press({1100, 330});
        for (double moved = 0; moved < way; moved += step) {
            Stage::move({1100 - moved, 330});
            longest = std::max(longest, milliseconds([&] { show(screen); }, 1));
        }
        Stage::release({1100 - way, 330});
    }
    return longest;
}

/// Returns the CPU time that the idle page needs, as a share of one core. Draws nothing, so the page only polls the
/// server.
double shareOfCore()
{
    constexpr int seconds = 60;

    const std::clock_t before = std::clock();
    for (int i = 0; i < seconds * Stage::frames_per_second; ++i) {
        if (Http::active()) Http::wait(1);
        Clock::step(frame);
    }
    return double(std::clock() - before) / CLOCKS_PER_SEC / seconds;
}

} // namespace

void benchDungeon(Screen& screen)
{
    GameData::player->dungeon_last_level = 99; // so that all floors show their pictures
    open(screen, "battle_dungeon", "dungeon_welcome");
    report("frames-late-while-dragging-100-floors", longestWhileDragging(screen) / frame - 1, 1);
    GameView::unloadPage(*Page::findPage("battle_dungeon"));
    open(screen, "battle_bossraid", "raid_welcome");
    report("share-of-a-core-for-the-raids-page", shareOfCore(), 0.02);
    GameView::unloadPage(*Page::findPage("battle_bossraid"));
}
