// Lists that are turned page by page.

#include <gtest/gtest.h>

#include <random>

#include "ClientTest.h"
#include "Hands.h"
#include "game/data/CReward.h"
#include "game/data/bean/Hero.h"
#include "game/display/Slot/CSlotAssetBundleEx.h"
#include "game/display/Slot/CSlotEventDefenseRewardBundle.h"
#include "game/display/Slot/CSlotHeroBundle.h"
#include "game/display/Slot/CSlotRank.h"
#include "game/display/page/Page.h"
#include "platform/List.h"

namespace {

using Numbers = std::vector<int>;

/// A list on the shown page. Its entries are amounts of gold, and each amount occurs only once.
class SlidingLists : public ClientTest {
protected:
    // The page must exist before the list, which is why screen is declared before list below.
    // Tests read the tooltip as the last child of the page, so a test that adds something to the
    // page after this constructor can't find the tooltip that way.
    SlidingLists()
    {
        screen->add(list);
        list->SetSprite(*screen);
    }

    // The amounts run upwards without gaps, so an amount tells the position of its entry:
    // things(3, 101) holds 101, 102 and 103. A count of 0 gives an empty list.
    static std::vector<std::shared_ptr<RewardResource>> things(int count, int from = 1)
    {
        std::vector<std::shared_ptr<RewardResource>> made;
        for (int i = 0; i < count; ++i)
            made.push_back(std::make_shared<RewardResource>(RewardResource::Gold, from + i));
        return made;
    }

    /// Returns the entries that are visible in the window.
    Numbers visibleEntries() const
    {
        // A cell counts if it has an entry, its page is visible and its point (50, 50) lies within
        // the window. The last check leaves out cells that have slid out of the window but aren't
        // hidden.
        const DisplayObject& window = list->part("instMask");
        Numbers numbers;
        for (const CSlotAsset* cell : list->cells())
            if (cell->thing() && cell->parent()->visible && window.hits(cell->toStage({50, 50})))
                numbers.push_back(static_cast<const RewardResource&>(*cell->thing()).amount);
        return numbers;
    }

    // The text has the form "2/3", the current page before the number of pages. The random test
    // relies on this, because std::stoi stops at the slash.
    std::string page() const { return static_cast<TextField&>(list->part("text_page")).text(); }

    // Presses, moves and releases without letting time pass. A negative way leads to the next
    // page, a positive one to the previous page, and 0 is a plain tap. The cell must be on the
    // shown page, because the press goes to its place on the stage.
    void swipe(double way, int cell = 0)
    {
        const Point from = list->cells()[cell]->toStage({50, 50});
        Stage::press(from);
        Stage::move({from.x + way, from.y});
        Stage::release({from.x + way, from.y});
    }

    std::shared_ptr<Page> screen = Page::getPage("title");
    std::shared_ptr<CSlotAssetBundleEx> list = Classes::make<CSlotAssetBundleEx>();
};

TEST_F(SlidingLists, ShowTheRightPageAfterRandomChanges)
{
    // The fixed seed makes each run take the same steps, so a failure can be repeated by its step
    // number.
    std::mt19937 dice(7);
    int count = 40, first = 1;
    list->Build(things(count, first));
    for (int i = 0; i < 500; ++i) {
        switch (dice() % 6) {
        case 0: // another tab
            // A tab has at most 40 entries, so a shift by 100 keeps the amounts of two tabs apart:
            // 1 to 40, then 101 and up. Entries left over from the last tab are therefore noticed.
            first += 100;
            count = int(dice() % 40);
            list->CleanPage();
            list->Build(things(count, first));
            break;
        case 1: // some entries are sold
            // Without CleanPage, the list should stay where it is, but its page may vanish: if 30
            // entries shrink to 20, the third page is gone and the list must move back.
            count = std::max(0, count - int(dice() % 13));
            list->Build(things(count, first));
            break;
        default:
            // Two of three swipes go forwards. With equal chances, the list would linger near its
            // first page.
            swipe(dice() % 3 ? -30 : 30);
        }
        // At most 0.6 seconds pass, often less than a slide needs, so the next change can come in
        // the middle of a movement.
        if (dice() % 2) seconds(dice() % 7 * 0.1);
        // About one step in four is checked. The others follow each other without a rest, which
        // lets unfinished slides pile up.
        if (dice() % 4) continue;
        seconds(0.6);
        Numbers expected;
        // A page holds 12 entries. On page 3 of 30 entries, entry runs from 24 to 29, so with
        // first = 101 the amounts 125 to 130 are expected.
        for (int entry = (std::stoi(page()) - 1) * 12, end = std::min(count, entry + 12); entry < end; ++entry)
            expected.push_back(first + entry);
        ASSERT_EQ(visibleEntries(), expected) << "page " << page() << " after step " << i;
        // The comparison above also passes if both sides are empty, as on page 3 with only 20
        // entries. This line rules that out unless the list itself is empty.
        ASSERT_TRUE(count == 0 || !expected.empty()) << "an empty page " << page() << " after step " << i;
    }
}

TEST_F(SlidingLists, DistinguishTapsFromSwipes)
{
    // These rows set the limit between the two gestures: 6 units are still a tap that selects the
    // cell, and 7 turn the page without selecting.
    struct {
        double way;
        const char* page;
        bool chooses;
    } const rows[] = {{0, "2/3", true}, {6, "2/3", true}, {7, "1/3", false}, {-7, "3/3", false}, {-60, "3/3", false}};
    for (const auto& row : rows) {
        list->CleanPage();
        list->Build(things(30));
        // Starts each row on the second of three pages, so that it can be turned both ways. Cell
        // 12 is the first cell there.
        swipe(-50);
        seconds(1);
        swipe(row.way, 12);
        seconds(1);
        EXPECT_EQ(page(), row.page) << row.way;
        EXPECT_EQ(list->cells()[12]->part("instSelected").operator DisplayObject&().visible, row.chooses) << row.way;
    }
}

TEST_F(SlidingLists, KeepTheSelectionWhileItIsVisible)
{
    // Reads the amount of each lit cell, so a lit cell must hold an entry. An empty cell that
    // stayed lit would break the cast.
    const auto lit = [this] {
        Numbers numbers;
        for (const CSlotAsset* cell : list->cells())
            if (cell->findPart("instSelected")->visible && cell->parent()->visible)
                numbers.push_back(static_cast<const RewardResource&>(*cell->thing()).amount);
        return numbers;
    };
    const auto middle = [this](int cell) { return list->cells()[cell]->toStage({50, 50}); };
    const DisplayObject& tooltip = *screen->children().back();
    auto all = things(30);
    list->Build(all);
    tap(middle(2));
    tap(middle(4));
    // Cell 4 holds amount 5. The second tap has moved the selection instead of adding to it.
    EXPECT_EQ(lit(), Numbers{5});
    EXPECT_TRUE(tooltip.visible);
    // Amount 5 moves from cell 4 to cell 3. The selection must follow the entry, not the cell; the
    // vector still holds the same objects, so the list can recognise it.
    all.erase(all.begin()); // another entry was sold
    list->Build(all);
    EXPECT_EQ(lit(), Numbers{5});
    EXPECT_TRUE(tooltip.visible);
    // The list now starts with 2, so index 3 is amount 5.
    all.erase(all.begin() + 3); // the selected entry was sold
    list->Build(all);
    EXPECT_EQ(lit(), Numbers{});
    EXPECT_FALSE(tooltip.visible);

    // The arrow comes last because it turns the page, and cell 4 must be on the shown page for the
    // tap at the start of each pass.
    for (const Point& elsewhere :
         {Point{1279, 719}, list->part("btn_arrow_next").operator DisplayObject&().toStage({20, 20})}) {
        tap(middle(4));
        EXPECT_TRUE(tooltip.visible);
        tap(elsewhere);
        seconds(1);
        EXPECT_EQ(lit(), Numbers{});
        EXPECT_FALSE(tooltip.visible);
    }

    list->CleanPage();
    list->Build(all);
    tap(middle(4));
    EXPECT_TRUE(tooltip.visible);
    // Leaves the page without CleanPage, so the selection must go with the exit itself or with the
    // next Build.
    screen->exit();
    list->Build(all);
    EXPECT_EQ(lit(), Numbers{}) << "a reopened list must have no selection";
}

/// An impatient player turns the page and taps before it has stopped.
TEST_F(SlidingLists, TooltipPointsAtTheCellThatWasTappedInMotion)
{
    const DisplayObject& tooltip = *screen->children().back();
    struct {
        // Cell 13 is on the second page, which slides in. Both cells are tapped while they move.
        int cell;
        bool is_chosen;
    } const rows[] = {{13, true}, {3, false}}; // cell 3 is on the page that slides out
    for (const auto& [number, is_chosen] : rows) {
        SCOPED_TRACE(number);
        list->CleanPage();
        list->Build(things(30));
        const CSlotAsset& cell = *list->cells()[number];
        tap(list->part("btn_arrow_next").operator DisplayObject&().toStage({20, 20}));
        seconds(0.1);
        tap(Hands::middleOf(cell));
        seconds(1);
        EXPECT_EQ(page(), "2/3");
        EXPECT_EQ(list->GetCurSelect(), is_chosen ? cell.thing() : nullptr);
        ASSERT_EQ(tooltip.visible, is_chosen);
        if (!is_chosen) continue;
        // The cell has come to rest by now, so its middle is no longer where the tap hit. The
        // tooltip must have moved along with the cell.
        EXPECT_EQ(tooltip.x, Hands::middleOf(cell).x);
        EXPECT_EQ(tooltip.y, Hands::middleOf(cell).y);
    }
}

TEST_F(SlidingLists, SelectedHeroSurvivesTurningThePage)
{
    const auto roster = Classes::make<CSlotHeroBundle>();
    screen->add(roster);
    HeroData::HeroList heroes;
    for (int i = 1; i <= 6; ++i) {
        heroes.push_back(std::make_shared<Hero>());
        heroes.back()->hero_id = i;
    }
    std::shared_ptr<Hero> chosen;
    roster->chosen = [&](const std::shared_ptr<Hero>& hero) { chosen = hero; };
    // Joins both marks of a card: "lit", "locked", "litlocked" or an empty text if it has neither.
    const auto state = [&](int card) {
        const CSlotHero& slot = *roster->cells()[card];
        return std::string(slot.findPart("instSelected")->visible ? "lit" : "") +
               (slot.findPart("instLock")->visible ? "locked" : "");
    };
    const auto turn = [&](const char* arrow) {
        tap(roster->part(arrow).operator DisplayObject&().toStage({20, 20}));
        seconds(1);
    };
    // Six heroes in seven places, four cards a page: cards 0 to 5 hold heroes, card 6 is free and
    // card 7 is locked.
    roster->Build(heroes, 7);
    tap(roster->cells()[1]->toStage({50, 50}));
    EXPECT_EQ(chosen, heroes[1]);
    EXPECT_EQ(state(1), "lit");
    turn("btn_arrow_next");
    EXPECT_EQ(state(5) + state(6), "");
    EXPECT_EQ(state(7), "locked");
    turn("btn_arrow_prev");
    EXPECT_EQ(state(1), "lit");
    // Selects the fifth hero without a tap while its card is on the other page. The old card must
    // go dark at once, and card 4 must be lit when its page comes.
    roster->DisplaySelected(heroes[4]);
    EXPECT_EQ(state(1), "");
    turn("btn_arrow_next");
    EXPECT_EQ(state(4), "lit");
    roster->Build(heroes, 3);
    EXPECT_EQ(state(4), "litlocked") << "a hero beyond the last free place can still be selected";
}

TEST_F(SlidingLists, RankingsShowTheirOwnScore)
{
    const auto ann = std::make_shared<BattlePlayer>();
    ann->name = "Ann";
    ann->guild_name = "Lions";
    ann->level = 12;
    ann->ladder = 1'234'567;
    // The value exceeds a signed 32-bit integer, so the row for Kind::Guilds also shows that the
    // score isn't narrowed on its way to the text.
    ann->hero_ladder = 3'012'000'000; // for `Kind::Heroes`: 3 heroes with six stars, and 12 with five
    using Kind = RankingData::Kind;
    struct {
        Kind kind;
        const char *name, *second, *score;
    } const rows[] = {{Kind::Gold, "[Lions]Ann", "", "1,234,567"},
                      {Kind::Guilds, "Ann", "12", "3,012,000,000"},
                      {Kind::Heroes, "[Lions]Ann", "12", "3"}};
    const auto slot = Classes::make<CSlotRank>();
    const auto textOf = [&](const char* name) { return slot->part<TextField>(name).text(); };
    for (const auto& row : rows) {
        slot->BuildOn(row.kind, ann);
        EXPECT_EQ(textOf("text_1"), row.name) << row.kind;
        EXPECT_EQ(textOf("text_3"), row.second) << row.kind;
        EXPECT_EQ(textOf("text_4"), row.score) << row.kind;
    }
}

// This class declares a list of its own, which hides the inherited one. Inherited helpers such as
// swipe and page still use the list of SlidingLists, so they don't suit these tests.
class RankRewards : public SlidingLists {
protected:
    RankRewards()
    {
        screen->remove(*SlidingLists::list);
        screen->add(list);
        list->SetSprite(*screen, tooltip);
        // The first pair gives the type for the braces after it. An end of -1 means that the range
        // is open, which the list shows as "#101~".
        for (const auto& [start, end] : {std::pair(1, 1), {2, 5}, {6, 20}, {21, 50}, {51, 100}, {101, -1}}) {
            tiers.push_back(std::make_shared<RankTier>());
            tiers.back()->rank_start = start;
            tiers.back()->rank_end = end;
        }
    }

    const Clip& row(std::size_t number) const
    {
        List& rows = list->part("list");
        // The row must be revealed before the search, because findShown looks among the rows that
        // are shown. A row that isn't a Clip makes the cast throw.
        rows.reveal(number);
        return dynamic_cast<const Clip&>(*rows.findShown("row_" + std::to_string(number)));
    }

    // Joins the range texts of all tiers, with an exclamation mark after a marked row: "#1 #2~#5!
    // " for a player of rank 3 and two tiers.
    std::string told() const
    {
        std::string all;
        for (std::size_t i = 0; i < tiers.size(); ++i)
            all += row(i).part<TextField>("text_rank_range").text() +
                   (row(i).findPart("instSelected")->visible ? "! " : " ");
        return all;
    }

    std::shared_ptr<CSlotEventDefenseRewardBundle> list = Classes::make<CSlotEventDefenseRewardBundle>();
    std::shared_ptr<CTooltipBox> tooltip = Classes::make<CTooltipBox>();
    std::vector<std::shared_ptr<RankTier>> tiers;
};

TEST_F(RankRewards, MarkTheRangeOfThePlayer)
{
    list->Build(tiers, 3);
    EXPECT_EQ(told(), "#1 #2~#5! #6~#20 #21~#50 #51~#100 #101~ ");
    // Rank 150 falls into the open range. The mark on the earlier row must vanish although the
    // rows are the same.
    list->Build(tiers, 150);
    EXPECT_EQ(told(), "#1 #2~#5 #6~#20 #21~#50 #51~#100 #101~! ");
    tiers.resize(2);
    list->Build(tiers, 0);
    EXPECT_EQ(told(), "#1 #2~#5 ");
}

/// The arena's list shows a badge for each rank, and reward boxes in the colour of the league.
TEST_F(RankRewards, ShowTheLeagueOfTheArena)
{
    const auto frames = [this](const char* part) {
        std::string all;
        for (std::size_t i = 0; i < tiers.size(); ++i) all += std::to_string(row(i).part<Clip>(part).frame()) + " ";
        return all;
    };
    tiers.resize(3);
    for (const auto& tier : tiers) tier->reward_grade = 4;
    const int silver = 2;
    // With a league, the badge depends on the rank and the box on the league. Without one, the
    // badge shows reward_grade and the box returns to frame 1, so the second Build must undo the
    // frames of the first.
    list->Build(tiers, 0, silver);
    EXPECT_EQ(frames("instIconGuildGrade"), "10 9 8 ");
    EXPECT_EQ(frames("instIconBox"), "5 5 5 ");
    list->Build(tiers, 0);
    EXPECT_EQ(frames("instIconGuildGrade"), "4 4 4 ");
    EXPECT_EQ(frames("instIconBox"), "1 1 1 ");
}

TEST_F(RankRewards, TooltipOfABoxClosesAtTheNextPress)
{
    list->Build(tiers, 0);
    const auto box = [&](std::size_t row) { return this->row(row).findPart("instIconBox")->toStage({30, 30}); };
    tap(box(1));
    EXPECT_TRUE(tooltip->visible);
    // Copies the height, because the same tooltip moves down to the next row at the second tap.
    const double y = tooltip->y;
    tap(box(2));
    EXPECT_TRUE(tooltip->visible);
    EXPECT_GT(tooltip->y, y);

    seconds(0.5); // a press immediately after the tooltip has opened wouldn't close it
    const Point from = box(2);
    // The check comes between press and release, because the press alone must close the tooltip.
    Stage::press(from);
    EXPECT_FALSE(tooltip->visible);
    Stage::release(from);
}

} // namespace
