// Lists and other scrolling content, moved by a finger, a wheel and the scroll bar.

#include <gtest/gtest.h>

#include "ClientTest.h"
#include "game/display/Slot/CSlotRank.h"
#include "platform/Button.h"
#include "platform/List.h"

namespace {

/// A list of numbers that shows ten rows of 40 pixels.
class Lists : public ClientTest {
protected:
    // Registers the layout of a row as "test.Row", the name that the lists' `row` attribute refers
    // to, and creates the standard list with a scroll bar.
    Lists()
    {
        ArtNode::addFile("test/Row.xml", R"(<symbol size="300 40">
            <panel look="row"/><text name="text" size="200 40" look="value"/><button name="btn" at="200 0" size="90 40"/>
          </symbol>)");
        list = make(R"(row="test.Row" bar="scroll")");
    }

    // Builds a screen with one list, where `more` adds attributes to its tag. The stage keeps the
    // screen, so the returned pointer remains valid although the local pointer ends here. An
    // earlier list stays on the stage until a test hides it.
    List* make(const std::string& more)
    {
        const auto screen = std::make_shared<Clip>(
            ArtNode::text("test",
                          "<symbol><list name=\"list\" size=\"320 400\" " + more +
                              "><text name=\"text_none\" size=\"200 40\" look=\"value\"/></list></symbol>",
                          "symbol"));
        Stage::root().add(screen);
        return &static_cast<List&>(screen->part("list"));
    }

    // Counts up from `from`: `numbers(3, 1000)` gives 1000, 1001 and 1002.
    static std::vector<int> numbers(int count, int from = 0)
    {
        std::vector<int> all(std::size_t(count), from);
        for (int i = 0; i < count; ++i) all[i] += i;
        return all;
    }

    // The callback runs whenever the list writes a record into a row, so `filled` tells how much
    // work the list has done.
    void fill(std::vector<int> records)
    {
        list->fill(std::move(records), [this](Clip& row, int number) {
            static_cast<TextField&>(row.part("text")).setText(std::to_string(number));
            filled += 1;
        });
    }

    /// Returns the text of the row at the height `y` of the screen.
    static std::string at(double y)
    {
        // Hits the topmost object at x = 250, which lies on the button of a row, and climbs to the
        // nearest clip around it. The result is empty if nothing is there or if the clip has no
        // part "text".
        const DisplayObject* object = Stage::root().at({250, y});
        while (object && !dynamic_cast<const Clip*>(object)) object = object->parent();
        const auto* row = dynamic_cast<const Clip*>(object);
        const auto* text = row ? dynamic_cast<const TextField*>(row->findPart("text")) : nullptr;
        return text ? text->text() : "";
    }

    /// Drags the list up or down. Pauses before the release, so that the list doesn't scroll on.
    void drag(double from, double to)
    {
        Stage::press({250, from});
        Stage::move({250, to});
        seconds(0.2);
        Stage::release({250, to});
    }

    List* list = nullptr;
    int filled = 0;
};

// Only the rows in view may be created. After a drag by 20 pixels, half of row 0 and half of row
// 10 are visible, so eleven rows are needed.
TEST_F(Lists, CreateRowsOnlyForVisibleRecords)
{
    fill(numbers(2000));
    EXPECT_EQ(filled, 10);
    EXPECT_EQ(at(5) + " " + at(395), "0 9");
    drag(300, 280);
    EXPECT_EQ(at(5) + " " + at(395), "0 10");
    // Far too high on purpose: the list must stop at its end, 2000 * 40 - 400 = 79600, where
    // record 1990 is the first.
    list->scrollTo(1e9);
    EXPECT_EQ(at(5) + " " + at(395), "1990 1999");
    list->reveal(1234);
    EXPECT_EQ(at(5), "1234");
    list->reveal(1240);
    EXPECT_EQ(at(5), "1234") << "this record is visible already";
    // A list that created the rows it jumped over would need thousands of calls.
    EXPECT_LT(filled, 50);
}

TEST_F(Lists, GlideOnUntilTheNextTouch)
{
    fill(numbers(2000));
    Stage::press({250, 300});
    // Ten pixels every hundredth of a second make a speed of 1000 pixels per second at the
    // release.
    for (int y = 290; y >= 200; y -= 10) {
        seconds(0.01);
        Stage::move({250, double(y)});
    }
    Stage::release({250, 200});
    const double left = list->position();
    seconds(0.2);
    const double gone = list->position();
    EXPECT_GT(gone, left + 40);
    int taps = 0;
    // Catches clicks anywhere on the stage, so the stopping touch can't go to some other object
    // unnoticed.
    Stage::root().onClick([&] { ++taps; });
    Stage::press({250, 200});
    Stage::release({250, 200});
    seconds(1);
    EXPECT_EQ(list->position(), gone);
    EXPECT_EQ(taps, 0) << "a touch that stops the list must not tap anything";
}

TEST_F(Lists, SpringBackAtTheirEnds)
{
    fill(numbers(20));
    // Pulls beyond the top first, then beyond the end. With 20 records, the limits are 0 and 20 *
    // 40 - 400 = 400, so the positions reached are -150 and 550.
    for (const double way : {150.0, -150.0}) {
        if (way > 0)
            list->toTop();
        else
            list->scrollTo(1e9);
        const double limit = list->position();
        Stage::press({250, 200});
        Stage::move({250, 200 + way});
        EXPECT_EQ(list->position(), limit - way) << "the list must follow the finger";
        Stage::release({250, 200 + way});
        seconds(0.6);
        EXPECT_EQ(list->position(), limit);

        // Starts 150 pixels before the limit. The finger covers 75 of them at 1500 pixels per
        // second, and the list has to glide over the rest and past its end.
        list->scrollTo(limit + way);
        Stage::press({250, 200});
        for (int step = 1; step <= 5; ++step) {
            seconds(0.01);
            Stage::move({250, 200 + step * way / 10});
        }
        Stage::release({250, 200 + way / 2});
        double furthest = 0;
        for (int i = 0; i < 100; ++i) {
            seconds(0.02);
            // The distance outside the list's range, which is 0 while the position is valid.
            furthest = std::max(furthest, std::abs(std::clamp(list->position(), 0.0, list->end()) - list->position()));
        }
        EXPECT_GT(furthest, 0) << "a fast list must bounce at its end";
        EXPECT_EQ(list->position(), limit);
    }
}

TEST_F(Lists, MoveByWheelAndBar)
{
    fill(numbers(100));
    Stage::move({250, 200});
    // Two steps of the wheel move the list by 120 pixels, 60 for each. The nine steps back would
    // go far beyond the top, where the list must stop at 0.
    Stage::wheel(-2);
    seconds(1);
    EXPECT_EQ(list->position(), 120);
    Stage::wheel(9);
    seconds(1);
    EXPECT_EQ(list->position(), 0);
    const auto drag_bar = [&](double from, double to) {
        Stage::press({310, from});
        Stage::move({310, to});
        Stage::release({310, to});
        seconds(1);
    };
    // The finger leaves the list's height of 400 pixels. The thumb must stop at the bottom.
    drag_bar(10, 500);
    EXPECT_EQ(list->position(), list->end());
    drag_bar(200, 200);
    EXPECT_NEAR(list->position(), list->end() / 2, 1) << "a press on the bar must bring the thumb there";
}

TEST_F(Lists, KeepTheirPositionWhenTheyAreFilledAgain)
{
    fill(numbers(100));
    Stage::press({250, 300});
    Stage::move({250, 200});
    // The finger is still down and the position is 100, so the height 5 shows record 105 / 40 = 2
    // of the new content.
    fill(numbers(100, 1000));
    EXPECT_EQ(at(5), "1002");
    Stage::move({250, 160});
    EXPECT_EQ(at(5), "1003") << "the drag must go on";
    // Twelve rows are 480 pixels high, so the position must fall from 140 to 80 to keep the bottom
    // filled.
    fill(numbers(12));
    EXPECT_EQ(at(395), "11") << "a shorter list must leave no gap";
    // The pause takes the speed out of the drag, so the release starts no glide.
    seconds(1);
    Stage::release({250, 160});
    fill({});
    EXPECT_EQ(at(5), "");
    EXPECT_TRUE(list->findPart("text_none")->visible);
    // Two rows end at the height 80, so there is nothing at 85.
    fill(numbers(2));
    EXPECT_FALSE(list->findPart("text_none")->visible);
    EXPECT_EQ(at(5) + " " + at(85), "0 ");
}

/// If an answer changes the row between press and release, the tap must be ignored.
TEST_F(Lists, TapIsIgnoredIfTheRecordHasJustChanged)
{
    std::string tapped;
    const auto tapWhile = [&](std::vector<int> now) {
        fill(numbers(20));
        for (const char* row : {"row_1", "row_2"}) {
            // Each handler reports the text that its row shows at the time of the tap. Row 2 has
            // one as well, so a tap that reached the neighbour would be noticed.
            const auto& shown = dynamic_cast<const Clip&>(*list->findShown(row));
            shown.part<Button>("btn").onClick([&] { tapped = shown.part<TextField>("text").text(); });
        }
        tapped.clear();
        // The height 60 lies in row 1, which covers 40 to 80.
        Stage::press({250, 60});
        fill(std::move(now));
        Stage::release({250, 60});
        return tapped;
    };
    // Record 1 is still in row 1, although the list got shorter. In the second case row 1 shows 2
    // by then, and in the third it is gone.
    EXPECT_EQ(tapWhile({0, 1, 2, 3}), "1");
    EXPECT_EQ(tapWhile({1, 2, 3, 4}), "");
    EXPECT_EQ(tapWhile({}), "");
}

TEST_F(Lists, CanBeGridsOrHorizontal)
{
    list->visible = false;
    list = make(R"(row="test.Row" columns="3" step="100 50")");
    fill(numbers(100));
    // 100 records in three columns need 34 rows, the last of which holds one record. The end is at
    // 1700 - 400 = 1300.
    EXPECT_EQ(list->end(), 34 * 50 - 400);
    const auto place = [&](const std::string& row) {
        const DisplayObject* found = list->findShown(row);
        return found ? std::pair(found->x, found->y) : std::pair(-1.0, -1.0);
    };
    // Record 5 is in column 5 % 3 = 2 and row 5 / 3 = 1.
    EXPECT_EQ(place("row_5"), std::pair(200.0, 50.0));
    list->scrollTo(1e9);
    EXPECT_EQ(place("row_99"), std::pair(0.0, 1650.0));

    list->visible = false;
    list = make(R"(row="test.Row" across="yes")");
    fill(numbers(10));
    // Ten rows of 300 pixels side by side, less the 320 that are visible.
    EXPECT_EQ(list->end(), 3000 - 320);
    Stage::press({250, 20});
    Stage::move({-50, 20});
    EXPECT_EQ(list->position(), 300);
}

} // namespace
