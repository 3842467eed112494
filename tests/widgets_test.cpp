/*
 * Drives small display widgets and formatting helpers with fixed input and compares frames,
 * positions, texts and pixels with literal expected values. Pointer input goes through the static
 * Stage in stage coordinates, so a widget has to hang under Stage::root() before a press, move or
 * release can reach it. The fixture empties that shared root before each test, and each test then
 * adds its own widgets, acts on them and reads back their named parts. The scroller test also lets
 * time pass, because the map keeps moving after the release.
 */
#include "ClientTest.h"

#include "game/display/CDrovutil.h"
#include "game/display/Simple/CBT.h"
#include "game/display/Simple/CCheckBox.h"
#include "game/display/Simple/CDrovGuage.h"
#include "game/display/Simple/CDrovImgBitmap.h"
#include "game/display/Simple/CTextForNumbers.h"
#include "game/display/Simple/DragScroll.h"
#include "game/display/Simple/ImageNumber.h"
#include "game/display/Simple/PubGauge.h"
#include "game/display/Simple/TowerStatGauge.h"

#include <cairo.h>

namespace {

class Widgets : public ClientTest {
protected:
    // The base constructor has already run here, so this also clears whatever it put on the root.
    Widgets() { Stage::root().removeAll(); }

    // An empty way makes this a press and release on the spot; the size check keeps end() - 1 from
    // being taken on an empty list.
    static void drag(Point from, std::initializer_list<Point> way)
    {
        Stage::press(from);
        for (const Point& to : way) Stage::move(to);
        Stage::release(way.size() ? *(way.end() - 1) : from);
    }

    // The local handle ends with this function, so the returned reference relies on the root
    // holding the widget. Don't use it after the root has been cleared.
    template <class T>
    static T& shownWidget()
    {
        const auto widget = Classes::make<T>();
        Stage::root().add(widget);
        return *widget;
    }
};

TEST_F(Widgets, ButtonActsOnTheRelease)
{
    const auto button = std::make_shared<CBT>(ArtNode::text("button.xml", R"(<symbol size="100 50">
        <clip name="mc" size="100 50" frames="3"/><button name="btn"/></symbol>)",
                                                            "symbol"));
    Stage::root().add(button);
    Clip& face = button->part("mc");
    int calls = 0;
    button->Create();
    button->SetFunction([&] { ++calls; });

    Stage::press({50, 25});
    EXPECT_EQ(face.frame(), 3);
    // Leaving the 100 by 50 symbol while pressed puts the face back from frame 3 to 1, and the
    // release out there must not call the function.
    Stage::move({500, 500});
    EXPECT_EQ(face.frame(), 1);
    Stage::release({500, 500});
    EXPECT_EQ(calls, 0);
    Stage::press({500, 500});
    Stage::release({50, 25});
    EXPECT_EQ(calls, 1) << "wherever the press began";
    button->Destroy();
    tap(Point{50, 25});
    EXPECT_EQ(calls, 1);
}

TEST_F(Widgets, CheckBox)
{
    CCheckBox& box = shownWidget<CCheckBox>();
    int toggles = 0;
    box.toggled = [&] { ++toggles; };
    tap(Point{20, 20});
    EXPECT_TRUE(box.GetCheckValue());
    box.Clean();
    EXPECT_FALSE(box.GetCheckValue());
    tap(Point{20, 20});
    tap(Point{20, 20});
    // Three taps give three calls; Clean() resets the value without reporting a toggle, otherwise
    // this would be 4.
    EXPECT_EQ(toggles, 3);
}

TEST_F(Widgets, Gauges)
{
    const auto gauge = Classes::make("game.display.Simple.CGuageExpHero");
    CDrovGuage& exp = dynamic_cast<CDrovGuage&>(*gauge);
    const DisplayObject& mask = exp.part("instMask");
    const TextField& text = exp.part("instTxt");
    // The mask slides from -300 (empty) to 0 (full): 1500 of 3000 gives -300 + 300 * 0.5 = -150.
    // Values above full aren't clamped, so 20 of 10 gives 300, and a full value of 0 counts as
    // empty.
    const std::tuple<int, int, double> cases[] = {
        {0, 10, -300}, {10, 10, 0}, {20, 10, 300}, {1500, 3000, -150}, {5, 0, -300}};
    for (const auto& [current, full, x] : cases) {
        exp.BuildOn(current, full);
        EXPECT_DOUBLE_EQ(mask.x, x) << current << "/" << full;
    }
    exp.BuildOn(1500, 3000);
    EXPECT_EQ(text.text(), "1,500/3,000");

    TowerStatGauge& tower = shownWidget<TowerStatGauge>();
    // 1.25 is exact in binary, so "x1.3" needs halves rounded up; printf's usual ties-to-even
    // would print 1.2. The width fits 1.25 / 2 = 0.625 of 200.
    tower.Build(1.25, 2);
    EXPECT_EQ(tower.part<TextField>("text_num").text(), "x1.3");
    EXPECT_DOUBLE_EQ(tower.part<DisplayObject>("gauge").width(), 125);
    tower.Build(0, 2);
    EXPECT_EQ(tower.part<TextField>("text_num").text(), "x0.0");

    PubGauge& pub = shownWidget<PubGauge>();
    pub.Build(3, 10, 1);
    EXPECT_DOUBLE_EQ(pub.part<DisplayObject>("insMask").width(), 55);
}

TEST_F(Widgets, NumbersAreMadeOfPictures)
{
    CTextForNumbers& number = Stage::root().make<CTextForNumbers>();
    // Lists the children in order as frame@x. The unchecked cast requires every child to be a
    // Clip.
    const auto digits = [&] {
        std::string all;
        for (const auto& child : number.children())
            all += std::to_string(static_cast<Clip&>(*child).frame()) + "@" + std::to_string(int(child->x)) + " ";
        return all;
    };
    // Digit d is on frame d + 1, and the row is centred on 0 in steps of 22: three digits start at
    // -33.
    number.ShowWithF4(7);
    EXPECT_EQ(digits(), "8@-11 ");
    number.ShowWithF4(120);
    EXPECT_EQ(digits(), "2@-33 3@-11 1@11 ");
    // Here the step is 30, and the minus sign takes a place of its own with frame 12.
    number.Show(-35, 3);
    EXPECT_EQ(digits(), "12@-45 4@-15 6@15 ");

    ImageNumber& image = shownWidget<ImageNumber>();
    image.x = 100;
    image.Create();
    struct Case {
        int value;
        bool second_mode;
        const char* shown;
        double left;
    };
    // Each empty leading slot shifts the image left by 11.2 and a hidden comma by 8.4 more: for 5
    // that is 5 * 11.2 + 8.4 = 64.4. The second mode leaves the sixth slot empty and shows the
    // last five digits before it; that trailing gap adds no shift.
    const Case cases[] = {{5, false, "     5", 64.4},  {1234, false, "  1,234", 22.4}, {999999, false, "999,999", 0},
                          {0, false, "     0", 64.4},  {-3, false, "     0", 64.4},    {1234, true, " 12,34 ", 11.2},
                          {123456, true, "234,56 ", 0}};
    for (const Case& it : cases) {
        image.Build(it.value, it.second_mode);
        std::string shown;
        for (int i = 1; i <= 6; ++i) {
            const Clip& num = image.part("num" + std::to_string(i));
            shown += num.visible ? std::to_string(num.frame() - 1) : " ";
            if (i == 3 && image.part<Clip>("comma").visible) shown += ",";
        }
        EXPECT_EQ(shown, it.shown) << it.value;
        // Measured from the original 100 every time, so shifts of successive Build calls must not
        // add up.
        EXPECT_DOUBLE_EQ(image.x, 100 - it.left) << it.value;
    }
}

TEST_F(Widgets, GreyDoesntChangeTheSharedPicture)
{
    cairo_surface_t* pixel = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, 1, 1);
    *reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(pixel)) = 0xff0a141e;
    // Cairo has to be told about pixels written directly into its memory, or it may keep using
    // cached contents.
    cairo_surface_mark_dirty(pixel);
    const auto shared = std::make_shared<Picture>(pixel, 1, true);
    CDrovImgBitmap& bitmap = Stage::root().make<CDrovImgBitmap>();
    bitmap.Build(shared);
    bitmap.Grey();
    const auto colorOf = [](const Picture& picture) {
        return *reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(picture.surface()));
    };
    // Grey makes the three colour channels equal and keeps alpha. The bitmap must therefore show a
    // picture of its own, since the one passed to Build keeps its colour for other users.
    EXPECT_EQ(colorOf(*bitmap.picture()), 0xff0f0f0f);
    EXPECT_EQ(colorOf(*shared), 0xff0a141e);
}

TEST_F(Widgets, MapScrollerAndSwipe)
{
    Container& map = Stage::root().make<Container>();
    map.make<Area>(2000, 1000);
    CDrovDragScrollX across;
    CDrovDragScrollY down;
    int taps = 0;
    across.Create(map, [&] { ++taps; });
    down.Create(map);
    across.follow(map);
    down.follow(map);
    // -900 is held at -720, the point where 1280 of the map's 2000 units remain in view.
    across.setPosX(-900);
    EXPECT_EQ(map.x, -720);
    across.setPosX(-300);
    // Both scrollers see this drag: the vertical one moves the map by 200, while the horizontal
    // one, having seen no sideways movement, reports a tap.
    drag({600, 300}, {{600, 100}});
    EXPECT_EQ(taps, 1) << "only horizontal movements count as a drag";
    EXPECT_EQ(map.y, -200);
    // The finger takes the map from -300 to -400, and the glide adds another 100. A speed taken
    // from only the last movement would differ between the two rounds.
    for (const int reports : {1, 100}) { // the same drag, reported as one movement or as 100 small ones
        across.setPosX(-300);
        Stage::press({600, 300});
        for (int i = 1; i <= reports; ++i) Stage::move({600 - 100.0 * i / reports, 300});
        Stage::release({500, 300});
        seconds(1);
        EXPECT_NEAR(map.x, -500, 0.01) << "the map must glide on by the same distance, after " << reports;
    }

    std::string swipes;
    CDrovDragScrollXPaze pages;
    // The callback gets 0 for a swipe to the right and 1 for one to the left; 7 units are enough,
    // 6 are not.
    pages.Create({}, [&](int way) { swipes += std::to_string(way); });
    pages.follow(map);
    drag({600, 300}, {{607, 300}});
    drag({600, 300}, {{593, 300}});
    drag({600, 300}, {{606, 300}});
    EXPECT_EQ(swipes, "01");
}

TEST_F(Widgets, TimesAndAmountsAreFormatted)
{
    EXPECT_EQ(CDrovutil::ConvertTimeString(125), "00:02:05");
    // Hours run past 24 instead of wrapping into days, whereas the minute format below drops them:
    // 3725 s is 1 h 2 min 5 s and shows "02:05".
    EXPECT_EQ(CDrovutil::ConvertTimeString(360000), "100:00:00");
    EXPECT_EQ(CDrovutil::ConvertTimeMinSecString(3725), "02:05");
    // Thousands are cut, not rounded, so 1500 stays "1K".
    const std::pair<int, const char*> amounts[] = {{0, "0"}, {999, "999"}, {1000, "1K"}, {1500, "1K"}};
    for (const auto& [amount, text] : amounts) EXPECT_EQ(CDrovutil::ConvertTenThousand(amount), text);
    // For grade 7 the two lookups disagree: the numeric one gives 0, the HTML one white.
    EXPECT_EQ(CDrovutil::GetColorOnGrade(7), 0u);
    EXPECT_EQ(CDrovutil::GetColorOnGradeHtml(7), "#ffffff");
}

} // namespace
