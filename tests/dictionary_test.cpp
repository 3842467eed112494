// Tests of the collection book, which shows all heroes of the game.

#include <gmock/gmock.h>

#include "OnlineTest.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/model/EventModels.h"
#include "game/display/GameView.h"
#include "game/display/popup/Popup.h"

namespace {

// Logs in before each test and removes the event, whose heroes would otherwise come first in the
// book. The tests can then expect the plain order of the hero list, with the first hero at x = 230
// and the others 300 pixels apart.
class Book : public OnlineTest {
protected:
    Book()
    {
        login();
        // The event must have arrived before it is removed. Otherwise it could come later and
        // change the order during a test.
        EXPECT_TRUE(until([] { return GameData::hero_event != nullptr; })) << "the town must load the event";
        GameData::hero_event.reset();
    }

    /// Opens the collection book and closes the explanations that appear at the first visit.
    void open()
    {
        // The number of explanations may differ between visits, including none, so the loop asks
        // what is on top instead of counting taps.
        GameView::loadPage("dictionary");
        while (shown().back() == "levelup_dialog") tap(Point{640, 600});
        waitForCover();
    }

    // Keeps the order of the model list, which the book must follow too. In these tests, btn_tab_0
    // shows grade 6 and btn_tab_2 grade 4.
    static std::vector<std::string> namesOf(int grade)
    {
        std::vector<std::string> names;
        for (const auto& hero : HeroData::getHeroModelList())
            if (hero->grade == grade) names.push_back(hero->name);
        return names;
    }

    /// Taps at `x`. Returns the name of the hero whose page opens, or an empty text.
    std::string heroAt(double x)
    {
        // Closes the page again after reading the name, so that the next tap reaches the list.
        tap(Point{x, 400});
        if (shown().back() != "dictionary_detail") return "";
        const std::string name = text("instSlotHeroCur.text_name");
        backKey();
        return name;
    }
};

TEST_F(Book, FastScrollingShowsAllHeroes)
{
    open();
    tap("btn_tab_2");
    const auto names = namesOf(4);
    // `end` is the offset at which the list can't scroll further. With 8 heroes it is 1140 - 2400
    // = -1260, and the last hero stands at 230 + 2100 - 1260 = 1070.
    const double first = 230, step = 300, end = 1140 - step * double(names.size());
    ASSERT_GT(names.size(), 7u);
    double offset = 0;
    // Each inner list is one drag, and its numbers are distances from the point of the press. Only
    // the last one counts: after -900, the drag {-1000, 500} leads to -400, and the next one to
    // -1500, which is cut to `end`.
    for (const std::vector<double>& ways :
         std::vector<std::vector<double>>{{-900}, {-1000, 500}, {-20, 1100, -1100}, {-1100}, {-1100}, {1100, -40}}) {
        Stage::press({640, 400});
        for (const double way : ways) Stage::move({640 + way, 400});
        seconds(0.2); // a pause before the release, so that the list doesn't scroll on
        Stage::release({640 + ways.back(), 400});
        seconds(0.6); // if the list was dragged beyond its end, it springs back
        offset = std::clamp(offset + ways.back(), end, 0.0);
        // Heroes near or beyond the edges of the screen are left out, since a tap can't reach them
        // reliably.
        for (std::size_t i = 0; i < names.size(); ++i)
            if (const double x = first + step * double(i) + offset; x > 80 && x < 1200) {
                EXPECT_EQ(heroAt(x), names[i]) << "at " << offset;
            }
    }
    tap("btn_tab_0");
    EXPECT_EQ(heroAt(first), namesOf(6)[0]) << "each tab must open at its start";
}

TEST_F(Book, ATapAnywhereClosesAHerosPage)
{
    open();
    // The first round closes the page, so the second has to open it again.
    for (const char* part : {"story.text_desc", "text_grade"}) {
        tap(Point{230, 400});
        ASSERT_EQ(shown().back(), "dictionary_detail");
        tapUnchecked(part);
        EXPECT_EQ(shown().back(), "dictionary") << part;
    }
}

TEST_F(Book, HeroPageOpensWithoutAnOldTooltip)
{
    open();
    tap(Point{230, 400});
    tapUnchecked("instSlotSkillBundle.instSlot_0");
    // The tooltip is found as the last child of the popup. The pointer is kept to ask the same
    // object again after another hero's page has opened.
    const auto tooltip = Popup::getPopup("dictionary_detail")->children().back();
    ASSERT_TRUE(tooltip->visible);
    backKey();
    tap(Point{530, 400});
    EXPECT_FALSE(tooltip->visible);
}

TEST_F(Book, NewHeroesComeFirstAndOnce)
{
    GameData::hero_event = std::make_shared<HeroEventModel>();
    // The unknown id 9999 must be skipped. 411 and 312 belong to the first tab and keep their
    // order there, before the usual first hero. 209 appears on the second tab.
    GameData::hero_event->hero_ids = "411,9999,209,312";
    open();
    EXPECT_EQ(heroAt(230), HeroData::getModel(411)->name);
    EXPECT_EQ(heroAt(530), HeroData::getModel(312)->name);
    EXPECT_EQ(heroAt(830), namesOf(6)[0]);
    tap("btn_tab_1");
    EXPECT_EQ(heroAt(230), HeroData::getModel(209)->name);
}

TEST_F(Book, GuideExplainsItOnce)
{
    GameView::loadPage("dictionary");
    EXPECT_EQ(shown().back(), "levelup_dialog");
    // The explanation has four lines, and each tap dismisses one.
    for (int line = 0; line < 4; ++line) tap(Point{640, 600});
    EXPECT_EQ(shown().back(), "dictionary");
    // Leaving for another page and coming back makes a real second visit, which must show no
    // explanation.
    tap("btn_pub");
    ASSERT_TRUE(untilShown("pub"));
    tap("btn_close");
    GameView::loadPage("dictionary");
    EXPECT_EQ(shown().back(), "dictionary");
}

} // namespace
