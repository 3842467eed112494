#pragma once

#include <array>
#include <functional>

#include "game/display/Simple/DragScroll.h"
#include "platform/Button.h"
#include "platform/Clip.h"
#include "platform/TextField.h"

/// Turns the pages of a list, by arrows or a swipe: the next page pushes the other out of the window. However long the
/// list is, it has the cells of two pages, which the art of the list holds:
///
///     <area name="instMask" size="440 330"/>
///     <clip name="instPaze_" count="2" size="440 330" mask="instMask">
///       <use name="instSlot_" symbol="game.display.Slot.CSlotAsset" count="12" columns="4" step="110 110"/>
///     </clip>
///     <button name="btn_arrow_prev" at="100 340" size="40 50" look="previous"/>
///     <button name="btn_arrow_next" at="300 340" size="40 50" look="next"/>
///     <text name="text_page" at="140 340" size="160 50" look="page-number"/>
class SlidingPages {
public:
    /// Shows an entry of the list, or nothing past its end, in a cell. The second page's cells follow the first's.
    using Fill = std::function<void(std::size_t cell, std::size_t entry)>;

    SlidingPages(Clip& list, Fill fill);
    SlidingPages(const SlidingPages&) = delete;
    SlidingPages& operator=(const SlidingPages&) = delete;
    ~SlidingPages() { slide_.stop(); }

    std::function<void()> swiped; ///< hears of every swipe, also of one that finds no page
    bool always_clicks = false;   ///< the arrows are heard also while a page slides, and none can be turned

    void Build(std::size_t entries);                                      ///< the page stays, as long as there is one
    void CleanPage();                                                     ///< another list begins at its first page
    void ShowPageOf(std::size_t entry);                                   ///< at once
    std::size_t first() const { return std::size_t(page_) * page_size_; } ///< the entry that the page begins with

    /// The cells of both pages, in the order in which they are filled.
    template <class Cell>
    std::vector<Cell*> cells() const
    {
        std::vector<Cell*> all;
        for (const Clip* view : views_)
            for (Cell* cell : view->parts<Cell>("instSlot_", int(page_size_))) all.push_back(cell);
        return all;
    }

private:
    void turn(int way);
    void fillPage();
    void settle();
    Clip& current() const { return *views_[std::size_t(page_ % 2)]; }
    Clip& other() const { return *views_[std::size_t((page_ + 1) % 2)]; }

    std::array<Clip*, 2> views_;
    std::size_t page_size_ = 0;
    Button &btn_arrow_prev, &btn_arrow_next;
    TextField& text_page;
    Fill fill_;
    double home_; ///< where a page stands in the window
    int page_ = 0, pages_ = 1;
    CDrovDragScrollXPaze swipes_;
    Animation slide_;
};
