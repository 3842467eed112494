// Measures the idle town, and opening and closing all its pages.

#include <malloc.h>

#include <cstdio>
#include <stdexcept>

#include "Hands.h"
#include "Session.h"
#include "bench.h"
#include "game/data/HeroData.h"
#include "game/display/GameView.h"
#include "game/display/page/sub/AttackPage.h"
#include "platform/Clock.h"
#include "platform/Http.h"
#include "platform/Screen.h"
#include "platform/Stage.h"

namespace {

// Opens and closes the pages over the town as a player would, and measures the time and the memory
// this takes. `pagesOverTown()` first finds the pages that open without arguments, and the later
// measurements go through these keys. `frames()` advances network, clock and picture together, and
// `settle()` repeats it until no request is active, so one page's loading isn't charged to the
// next. All measurements share one session and its screen.
constexpr double frame = 1000.0 / Stage::frames_per_second;

void frames(Screen& screen, int count)
{
    for (int i = 0; i < count; ++i) {
        Http::poll();
        Clock::step(frame);
        screen.draw(Stage::root());
    }
}

/// Runs until the page has received everything it has requested.
void settle(Screen& screen)
{
    constexpr int opening = 12;
    // The page gets twelve frames to send its requests. Without them, the loop below could find
    // nothing active and end too early.
    frames(screen, opening);
    while (Http::active()) {
        Http::wait(frame);
        frames(screen, 1);
    }
}

void openPage(const std::string& key)
{
    if (key == "attack")
        AttackPage::load();
    else
        GameView::loadPage(key);
}

/// Returns whether a page opens without arguments.
bool opensByItself(const std::string& key)
{
    try {
        // A `std::logic_error` is taken to mean that the page needs arguments. Other exceptions
        // pass through and end the measurement.
        openPage(key);
    } catch (const std::logic_error&) {
        return false;
    }
    GameView::unloadPage(*Page::findPage(key));
    return true;
}

/// Returns the keys of the pages that open over the town.
std::vector<std::string> pagesOverTown()
{
    constexpr int first = 2, last = 5;
    std::vector<std::string> keys;
    for (const std::string& key : Page::keys()) {
        const auto page = Page::getPage(key);
        const bool is_dialog = key.ends_with("dialog");
        const bool is_over_town = page->prop->level >= first && page->prop->level <= last;
        // `opensByItself()` comes last because it really opens the page, which is needless for
        // pages that the two other conditions rule out.
        if (!is_dialog && is_over_town && opensByItself(key)) {
            keys.push_back(key);
            Page::destroyPage(*page); // so that the measurement includes creating the page
        }
    }
    return keys;
}

void close(const std::string& key)
{
    // Tapping includes the page's own way of closing in the measured time. If there is no such
    // button, if something covers it, or if the page is still shown after the tap, the page is
    // unloaded directly.
    const DisplayObject* button = Hands::find("btn_close");
    if (button && Hands::blockerOf(*button).empty()) Hands::tap(Hands::middleOf(*button));
    if (const auto page = Page::findPage(key); page->shown()) GameView::unloadPage(*page);
}

void benchWaysBack(Screen& screen, const std::vector<std::string>& keys)
{
    const auto untilDrawn = [&](const auto& act) {
        const auto show = [&] {
            act();
            screen.draw(Stage::root());
        };
        return milliseconds(show, 1);
    };
    double longest_way = 0, longest_way_back = 0;
    std::string slowest;
    for (const std::string& key : keys) {
        const double way = untilDrawn([&] { openPage(key); });
        if (way > longest_way) longest_way = way, slowest = key;
        // This runs outside the measurement, so the longest way covers the first picture but not
        // the wait for the server.
        settle(screen);
        longest_way_back = std::max(longest_way_back, untilDrawn([&] { close(key); }));
        settle(screen);
    }
    report("milliseconds-to-any-page", longest_way, 100);
    std::fprintf(stderr, "The slowest page to open is \"%s\".\n", slowest.c_str());
    report("milliseconds-back-to-the-town", longest_way_back, 100);
}

void benchMemory(Screen& screen, const std::vector<std::string>& keys)
{
    constexpr int warm = 2, times = 200;
    std::size_t before = 0;
    for (int i = 1; i <= times; ++i) {
        for (const std::string& key : keys) {
            openPage(key);
            frames(screen, 2);
            close(key);
            frames(screen, 1);
        }
        // Memory is read after rounds 2 and 200, and requests still under way at either point
        // would distort the ratio.
        if (i == warm || i == times) settle(screen);
        // The first two rounds fill whatever is kept for reuse. Growth from 50 MB to 51 MB over
        // the other 198 rounds would give 1.02.
        if (i == warm) before = mallinfo2().uordblks;
    }
    report("memory-after-200-times-through-all-pages-over-2", double(mallinfo2().uordblks) / double(before), 1.02);
}

} // namespace

void benchPages(const std::string& folder)
{
    Session session(folder);
    session.login();
    settle(session.screen());
    report("frame-of-the-town-over-its-draw-calls", overDrawCalls(session.screen(), 48), 1.5);
    benchReplay(session);
    benchConquest(session.screen());
    benchDungeon(session.screen());
    const auto keys = pagesOverTown();
    // `pagesOverTown()` has destroyed its pages by now, so the difference includes what remains
    // after each has been created and closed once.
    const double before = megabytes();
    benchWaysBack(session.screen(), keys);
    report("megabytes-that-closed-pages-keep", megabytes() - before, 60);
    benchMemory(session.screen(), keys);
    benchHeroPage(session.screen());
    benchStorage(session.screen());
    benchThousands(session.screen());
}
