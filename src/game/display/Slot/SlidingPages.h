#pragma once

#include <array>
#include <functional>

#include "game/display/Simple/DragScroll.h"
#include "platform/Button.h"
#include "platform/Clip.h"
#include "platform/TextField.h"

/// Turns the pages of a list, by arrows or a swipe. The layout file (`.xml`) contains only two pages of cells, even for
/// a long list: the visible page, and the next one, which pushes the visible page out of the window. Example:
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
    /// Shows an entry of the list in a cell, or empties the cell if the list has no such entry. `cell` is an index into
    /// `cells()`.
    using Fill = std::function<void(std::size_t cell, std::size_t entry)>;

    SlidingPages(Clip& list, Fill fill);
    SlidingPages(const SlidingPages&) = delete;
    SlidingPages& operator=(const SlidingPages&) = delete;
    ~SlidingPages() { slide_.stop(); }

    std::function<void(bool has_turned)> swiped; ///< called after each swipe, even if it hasn't turned the page
    double shortest_swipe = 0;                   ///< a shorter swipe doesn't turn the page
    /// While the pages slide, taps on the arrows have no effect. This option plays the click sound nevertheless.
    bool always_clicks = false;

    void Build(std::size_t entries);    ///< shows the current page, or the last one if the list has become shorter
    void CleanPage();                   ///< returns to the first page; call it before showing another list
    void ShowPageOf(std::size_t entry); ///< turns to the page with this entry, without sliding
    std::size_t first() const { return std::size_t(page_) * page_size_; } ///< the first entry on the page

    /// Returns the cells of both `views_`, the two clips that take turns as the visible page.
    template <class Cell>
    std::vector<Cell*> cells() const
    {
        std::vector<Cell*> all;
        for (const Clip* view : views_)
            for (Cell* cell : view->parts<Cell>("instSlot_", int(page_size_))) all.push_back(cell);
        return all;
    }

private:
    bool turn(int way);
    void fillPage();
    void settle();
    Clip& current() const { return *views_[page_ % 2]; }
    Clip& other() const { return *views_[(page_ + 1) % 2]; }

    std::array<Clip*, 2> views_;
    std::size_t page_size_ = 0;
    Button &btn_arrow_prev, &btn_arrow_next;
    TextField& text_page;
    Fill fill_;
    double home_; ///< x of the visible page
    int page_ = 0, pages_ = 1;
    CDrovDragScrollXPaze swipes_;
    Animation slide_;
};
