/*
 * Tests the platform layer on its own: pointer events, sizes, clips, animations, drawing, mistakes
 * in art files and the window's event loop. For each test, the fixture resets the clock and the
 * stage, and the test then builds its objects from scratch. Simulated presses and releases go
 * through the stage to listeners, which can write words into a shared list that the test takes and
 * compares. Time moves when a test steps the clock or the stage, or while it runs the app's loop
 * until a timer ends it. Drawings are checked through PNG files in /tmp.
 */
#include <SDL.h>
#include <cairo.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "platform/Animation.h"
#include "platform/App.h"
#include "platform/Button.h"
#include "platform/Classes.h"
#include "platform/Clock.h"
#include "platform/FileUtil.h"
#include "platform/Leaves.h"
#include "platform/Screen.h"
#include "platform/Stage.h"
#include "platform/TextField.h"
#include "platform/Theme.h"

namespace {

/// An empty stage, with functions that tap objects and record their events.
class Display : public testing::Test {
protected:
    static void tap(Point at)
    {
        Stage::press(at);
        Stage::release(at);
    }

    /// Adds an object that records its events.
    template <class T, class... Args>
    T& watched(Container& parent, const std::string& name, Args&&... args)
    {
        T& object = parent.make<T>(std::forward<Args>(args)...);
        object.name = name;
        // The listeners write into the fixture's list, so the order of the words is the order in
        // which the objects got their events. `word` and `name` are copied, because the listener
        // outlives this loop.
        for (const auto& [type, word] :
             {std::pair{On::Press, "press "}, {On::Release, "release "}, {On::Click, "click "}})
            object.on(type, [this, word = word, name] { told.push_back(word + name); });
        return object;
    }

    // The container itself has no extent, so an Area inside gives it a surface to hit. `place` is
    // relative to the parent.
    Container& box(Container& parent, const std::string& name, const Rect& place)
    {
        Container& made = watched<Container>(parent, name);
        made.x = place.x;
        made.y = place.y;
        made.make<Area>(place.width, place.height);
        return made;
    }

    // Empties the list as well, so that the next check sees only new events.
    std::vector<std::string> taken() { return std::exchange(told, {}); }

    std::vector<std::string> told;
    // This initializer runs for each test, since each gets a new fixture. It resets the clock and
    // the stage before the test's body starts, so nothing from the previous test remains.
    Container& root = fresh();

    static Container& fresh()
    {
        Clock::reset();
        Stage::reset();
        return Stage::root();
    }
};

using Lines = std::vector<std::string>;

TEST_F(Display, TapReachesTheInnermostObjectAndThenItsParents)
{
    Container& list = box(root, "list", {100, 100, 200, 200});
    box(list, "row", {10, 10, 50, 50});
    // The row covers 110 to 160 on the stage, because its 10 is added to the list's 100. The point
    // 290 lies in the list, which ends at 300, but outside the row.
    tap({120, 120});
    EXPECT_EQ(taken(), (Lines{"press row", "press list", "release row", "release list", "click row", "click list"}));
    tap({290, 290});
    EXPECT_EQ(taken(), (Lines{"press list", "release list", "click list"}));
}

TEST_F(Display, ClickNeedsPressAndReleaseOnTheSameObject)
{
    box(root, "left", {0, 0, 100, 100});
    box(root, "right", {100, 0, 100, 100});
    Stage::press({50, 50});
    Stage::release({150, 50});
    // Press and release are still reported, each to the object under the pointer, but neither
    // object gets a click.
    EXPECT_EQ(taken(), (Lines{"press left", "release right"}));
}

TEST_F(Display, PointerSkipsHiddenAndMaskedObjects)
{
    box(root, "behind", {0, 0, 100, 100});
    Container& front = box(root, "front", {0, 0, 100, 100});
    Container& inner = box(front, "inner", {0, 0, 50, 100});
    const auto mask = std::make_shared<Area>(10, 10);

    struct Case {
        const char* what;
        std::function<void()> change;
        Point at;
        const char* expected;
    };
    // The changes add up from row to row, so the order matters. `inner` covers the left half of
    // `front`: x = 75 hits only `front`, while x = 25 hits both. The mask covers 10 by 10 pixels,
    // so 25 lies outside it and 5 inside. By then `inner` is hidden, and `front` itself answers.
    const Case cases[] = {
        {"a transparent object", [&] { front.alpha = 0; }, {75, 50}, "press front"},
        {"an object that ignores the pointer", [&] { front.ignorePointer(); }, {75, 50}, "press behind"},
        {"its children", [] {}, {25, 50}, "press inner"},
        {"children that ignore it too", [&] { front.ignorePointerWithChildren(); }, {25, 50}, "press behind"},
        {"a hidden object",
         [&] {
             front.takes_pointer = front.children_take_pointer = true;
             inner.visible = false;
         },
         {25, 50},
         "press front"},
        {"an object masked away",
         [&] {
             root.add(mask);
             front.setMask(mask);
         },
         {25, 50},
         "press behind"},
        {"what the mask shows", [] {}, {5, 5}, "press front"},
    };
    for (const Case& it : cases) {
        it.change();
        Stage::press(it.at);
        // The first word comes from the innermost object that took the press. at() throws if
        // nothing was told.
        EXPECT_EQ(taken().at(0), it.expected) << it.what;
    }
}

TEST_F(Display, ListenersCanChangeDuringAnEvent)
{
    Container& button = box(root, "button", {0, 0, 100, 100});
    int calls = 0;
    // The callback is kept in a variable because off() needs the same one that on() got.
    Callback<Event&> later([&] { ++calls; });
    button.on(On::Click, [&] {
        // The first listener removes the second and destroys the button while the click is still
        // being delivered. The stage must get through this without calling `later`. `button` must
        // not be used afterwards.
        button.off(On::Click, later);
        root.removeAll(); // destroys the button
    });
    button.on(On::Click, later);
    button.on(On::Click, later);
    tap({50, 50});
    EXPECT_EQ(calls, 0);

    Container& again = box(root, "again", {0, 0, 100, 100});
    again.on(On::Click, later);
    again.on(On::Click, later);
    tap({50, 50});
    EXPECT_EQ(calls, 1) << "a listener added twice is called once";
}

TEST_F(Display, SizeIsDeclaredOrIncludesAllChildren)
{
    Container& holder = root.make<Container>();
    Area& part = holder.make<Area>(40, 30);
    part.x = -10;
    part.scale_x = 2;
    Area& hidden = holder.make<Area>(10, 100);
    hidden.visible = false;
    // The first part spans 80 pixels from -10, as its width of 40 is doubled. The hidden part
    // still counts and gives the height of 100.
    EXPECT_EQ(holder.bounds(), (Rect{-10, 0, 80, 100}));

    holder.setWidth(160);
    // The container is 80 wide, so a width of 160 is reached by a scale of 2. A declared size
    // replaces that of the children: 50 * 2 = 100.
    EXPECT_EQ(holder.scale_x, 2);
    EXPECT_EQ(holder.width(), 160);
    holder.declared = {0, 0, 50, 50};
    EXPECT_EQ(holder.width(), 100);
}

TEST_F(Display, ClipShowsItsFramesOneByOne)
{
    // `late` exists in frames 2 and 3. `moving` has keys at 0 in frame 1 and at 20 in frame 3, so
    // it stands at 10 in frame 2. After the last key it stays at 20. The fifth step is frame 1
    // again.
    const auto clip = std::make_shared<Clip>(ArtNode::text("test.xml", R"(<symbol frames="4" plays="yes">
        <area name="late" size="10 10" on="2-3"/>
        <area name="moving" size="10 10"><key frame="1" at="0 0"/><key frame="3" at="20 0"/></area>
    </symbol>)",
                                                           "symbol"));
    DisplayObject& late = clip->part("late");
    DisplayObject& moving = clip->part("moving");
    Lines seen;
    for (int i = 0; i < 5; ++i) {
        seen.push_back(std::to_string(clip->frame()) + (late.present ? " late " : " ") + std::to_string(int(moving.x)));
        Stage::frame(); // the clip plays although it isn't on the stage
    }
    EXPECT_EQ(seen, (Lines{"1 0", "2 late 10", "3 late 20", "4 20", "1 0"}));

    // Numbers outside the clip are limited to its first or last frame. stopAt() also ends playing,
    // so the next frame of the stage changes nothing.
    clip->stopAt(99);
    EXPECT_EQ(clip->frame(), 4);
    clip->stopAt(0);
    EXPECT_EQ(clip->frame(), 1);
    Stage::frame();
    EXPECT_EQ(clip->frame(), 1);
}

TEST_F(Display, LaterAnimationReplacesTheEarlier)
{
    Area& object = root.make<Area>(10, 10);
    int ends = 0;
    animate(object, {.x = 100}, 1, Ease::None, [&] { ++ends; });
    Clock::step(500);
    EXPECT_NEAR(object.x, 50, 2);

    // The second animation starts from where the first left the object, near 50. It has run 250 of
    // its 500 milliseconds when it pauses, and the pause of a second doesn't count. 300 more
    // milliseconds are enough to finish.
    Animation back = animate(object, {.x = 0}, 0.5, Ease::Quartic, [&] { ends += 10; });
    Clock::step(250);
    back.pause();
    const double held = object.x;
    Clock::step(1000);
    EXPECT_EQ(object.x, held);
    back.resume();
    Clock::step(300);
    EXPECT_EQ(object.x, 0);
    // The first end would have added 1, giving 11.
    EXPECT_EQ(ends, 10) << "a replaced animation must not report its end";
}

TEST_F(Display, DelayedCallbackIsReleasedAfterItsCall)
{
    auto held = std::make_shared<int>();
    const std::weak_ptr<int> watched = held;
    // The callback becomes the sole owner of the number, so `watched` expires exactly when the
    // callback is destroyed. After one frame it must still wait, and after the second it must have
    // been called and released.
    afterFrames(2, [held = std::move(held)] { ++*held; });
    Stage::frame();
    EXPECT_FALSE(watched.expired());
    Stage::frame();
    EXPECT_TRUE(watched.expired());
}

TEST_F(Display, ScalesAndTurnsAboutItsMiddle)
{
    const Clip clip(ArtNode::text("test.xml",
                                  "<symbol size=\"100 100\"><area name=\"star\" at=\"10 10\" size=\"40 20\" "
                                  "about=\"middle\"/></symbol>",
                                  "symbol"));
    DisplayObject& star = clip.part("star");
    for (const double scale : {0.5, 1.0, 3.0}) {
        star.scale_x = star.scale_y = scale;
        star.turn += 45;
        // The point {20, 10} is the middle of the star in its own coordinates. With its corner at
        // {10, 10}, it lies at {30, 20} on the parent and must stay there for each scale and
        // angle.
        const Point middle = star.placement().apply({20, 10});
        EXPECT_NEAR(middle.x, 30, 1e-9);
        EXPECT_NEAR(middle.y, 20, 1e-9);
    }
}

/// A widget that sends a request from its constructor and stays hidden until the answer arrives.
class Waiter : public Clip {
public:
    explicit Waiter(const ArtNode& art) : Clip(art)
    {
        visible = false;
        // whileAlive() wraps the function so that a call after the widget's destruction does
        // nothing. Without it, the answer would write to a destroyed object.
        answer = whileAlive([this](int value) { visible = value > 0; });
    }

    // Static, so that the test can still send the answer when the widget is gone.
    static std::function<void(int)> answer;
};

std::function<void(int)> Waiter::answer;

TEST_F(Display, WidgetCanBeGoneWhenItsAnswerArrives)
{
    // Registers the class under the name that the art uses, so that `<use>` creates a Waiter.
    Classes::add("test.Waiter", typeid(Waiter), [](const ArtNode& art) { return std::make_shared<Waiter>(art); });
    const auto art =
        ArtNode::text("test.xml", R"(<symbol><use name="waiter" symbol="test.Waiter"/></symbol>)", "symbol");
    {
        // The clip owns the widget, and the end of this block destroys both.
        const Clip clip(art);
        DisplayObject& waiter = clip.part("waiter");
        EXPECT_FALSE(waiter.visible) << "a widget hidden by its constructor must stay hidden";
        Waiter::answer(1);
        EXPECT_TRUE(waiter.visible);
    }
    Waiter::answer(0); // the answer arrives after the widget was destroyed
}

TEST_F(Display, FramesAreSkippedAfterAStall)
{
    int frames = 0;
    // After start(), the clock drives the stage's frames, so the test needn't call Stage::frame().
    Stage::start();
    root.onFrame([&] { ++frames; });
    Clock::step(1000);
    EXPECT_EQ(frames, 24);
    // step() gives a full second its 24 frames. A single turn that finds 5 seconds gone gives one
    // frame and not 120.
    Clock::turn(Clock::now() + 5000);
    EXPECT_EQ(frames, 25);
}

/// The drawings of closed pages must be freed. On a large screen, they would fill the memory.
TEST_F(Display, DrawingsOfClosedPagesAreFreed)
{
    constexpr int pages = 14;
    constexpr double scale = 0.25;
    const auto screen = Screen::memory(scale);
    // Page 0 uses the same picture at the same size, 1280 by 720. Holding `first` doesn't keep its
    // drawing in memory, and lost() tells when that was freed.
    const auto first = Theme::picture("win-rays", 1280, 720, scale);
    for (int i = 0; i < pages; ++i) {
        Container& page = root.make<Container>();
        // Each page is 8 pixels narrower than the one before, down to 1176, so no two pages can
        // share a drawing.
        page.make<Panel>("win-rays", 1280.0 - 8 * i, 720.0);
        page.make<TextField>(600.0, 60.0, TextLook{}).setText("Page " + std::to_string(i));
    }
    const std::string file = "/tmp/korvanth-test-" + std::to_string(::getpid()) + ".png";
    const auto look = [&](int shown) {
        // Just one page is visible at a time, as if the others were closed. The process id in the
        // file name keeps parallel test runs apart.
        for (int i = 0; i < pages; ++i) root.children()[i]->visible = i == shown;
        screen->draw(root);
        screen->savePng(file);
        return FileUtil::read(file);
    };
    const std::string before = look(0);
    EXPECT_FALSE(first->lost());
    for (int i = 1; i < pages; ++i) look(i);
    EXPECT_TRUE(first->lost());
    EXPECT_EQ(look(0), before) << "a reopened page must look the same";
    std::filesystem::remove(file);
}

/// Opaque pictures are drawn without blending, which is faster. Transparent and fading pictures must be blended.
TEST_F(Display, TransparentPicturesShowWhatIsBehind)
{
    // 0.5 of 255 gives about 128. The third row repeats the first to see that the bitmap is drawn
    // fully opaque again after fading. In the last row the picture itself is half transparent, so
    // its red is already 0x80 = 128.
    const struct {
        std::uint32_t pixel; ///< with premultiplied alpha
        double alpha;
        int red;
    } cases[] = {{0xffff0000, 1, 255}, {0xffff0000, 0.5, 128}, {0xffff0000, 1, 255}, {0x80800000, 1, 128}};
    const auto screen = Screen::memory(1);
    const std::string file = "/tmp/korvanth-test-" + std::to_string(::getpid()) + ".png";
    constexpr int side = 4;
    std::shared_ptr<Picture> picture;
    Bitmap& bitmap = root.make<Bitmap>();
    for (std::uint32_t last = 0; const auto& [pixel, alpha, red] : cases) {
        // Makes a new picture only if the pixel differs from the last row. The first three rows
        // share one, so that only `alpha` changes between them.
        if (std::exchange(last, pixel) != pixel) {
            cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, side, side);
            // The rows have no gaps, as a pixel in this format takes 4 bytes, so the whole square
            // can be filled in one go.
            std::fill_n(reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(surface)), side * side, pixel);
            // Cairo must be told about pixels that were written directly, or it may go on using
            // what it knew before.
            cairo_surface_mark_dirty(surface);
            picture = std::make_shared<Picture>(surface, 1);
            bitmap.setPicture(picture);
        }
        bitmap.alpha = alpha;
        screen->draw(root);
        screen->savePng(file);
        const auto shown = Picture::decode(FileUtil::read(file));
        const auto first = *reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(shown->surface()));
        // Red is in bits 16 to 23. The tolerance of 2 allows for rounding.
        EXPECT_NEAR(int(first >> 16 & 255), red, 2) << std::hex << pixel << " with alpha " << alpha;
    }
    std::filesystem::remove(file);
}

TEST_F(Display, ArtMistakesNameFileLineAndReason)
{
    const std::pair<const char*, const char*> cases[] = {
        {"<symbol>\n<area/>\n</symbol>", "art.xml:2: <area> needs a size"},
        {"<symbol>\n\n<area size=\"5\"/></symbol>", "art.xml:3: size=\"5\" needs 2 numbers"},
        {"<symbol><area size=\"5 x\"/></symbol>", "art.xml:1: size=\"5 x\" holds something that is no number"},
        {"<symbol><area size=\"5 5\" colour=\"red\"/></symbol>", "art.xml:1: <area> has no \"colour\""},
        {"<symbol><sprite/></symbol>", "art.xml:1: <sprite> is no kind of part"},
        {"<symbol><area name=\"a\" size=\"1 1\"/>\n<area name=\"a\" size=\"1 1\"/></symbol>",
         "art.xml:2: a second part named \"a\""},
        {"<symbol><use symbol=\"game.Nothing\"/></symbol>", "art.xml:1: there is no symbol game.Nothing"},
        {"<symbol><area size=\"1 1\" over=\"btn\"/></symbol>", "art.xml:1: over=\"btn\" names no part above this one"},
        {"<art/>", "art.xml:1: <symbol> expected, <art> found"},
        {"<symbol>\n<area</symbol>", "art.xml:2: Error parsing start element tag"},
    };
    for (const auto& [art, reason] : cases) {
        try {
            Clip clip(ArtNode::text("art.xml", art, "symbol"));
            // Reached if no error was thrown. Unlike FAIL, it lets the remaining cases run.
            ADD_FAILURE() << "accepted: " << art;
        } catch (const ArtError& error) {
            EXPECT_STREQ(error.what(), reason);
        }
    }
}

TEST_F(Display, MissingPartIsNamedWithItsClass)
{
    const auto clip = std::make_shared<Clip>(ArtNode::text("art.xml", "<symbol/>", "symbol"));
    try {
        // The type on the left decides what part() must find, so the error can name Button. The
        // variable itself isn't needed.
        [[maybe_unused]] Button& button = clip->part("btn_ok");
        FAIL();
    } catch (const ArtError& error) {
        EXPECT_STREQ(error.what(), "art.xml:1: the class Clip needs a Button named \"btn_ok\" here");
    }
}

/// The system may report twice that the window was minimized. The game must be told only once.
TEST_F(Display, MinimisingAndRestoringAreReportedOnce)
{
    std::string told;
    App::events.deactivate = [&] { told += "away "; };
    App::events.activate = [&] { told += "back "; };
    Clock::Timer end;
    // The function runs when the loop starts. It queues the events, and the loop handles them
    // before the timer ends it after 100 milliseconds. SDL copies each event, so the local
    // variable can be reused.
    App::run("", [&] {
        for (const int change : {SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_RESTORED}) {
            SDL_Event event{.type = SDL_WINDOWEVENT};
            event.window.event = Uint8(change);
            SDL_PushEvent(&event);
        }
        // The timer belongs to the test's body, as the function that sets it returns long before
        // it fires.
        end = Clock::after(100, App::exit);
    });
    EXPECT_EQ(told, "away back ");
}

/// If the window loses the focus during a drag, the system may not report the release of the mouse button.
TEST_F(Display, LosingTheFocusEndsADragWithoutATap)
{
    int releases = 0, taps = 0;
    Stage::root().on(On::Release, [&] { ++releases; });
    Stage::root().onClick([&] { ++taps; });
    Clock::Timer end;
    App::run("", [&] {
        SDL_Event press{.type = SDL_MOUSEBUTTONDOWN}, leave{.type = SDL_WINDOWEVENT};
        press.button.button = SDL_BUTTON_LEFT;
        leave.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
        SDL_PushEvent(&press);
        SDL_PushEvent(&leave);
        end = Clock::after(100, App::exit);
    });
    // The stage must supply the missing release itself, so that the drag ends, but it must not
    // count as a click.
    EXPECT_EQ(releases, 1);
    EXPECT_EQ(taps, 0);
}

} // namespace
