/*
 * Shows a long list through two clips that take turns: pages with an even index use the first
 * clip, odd ones the second. A turn fills the clip of the new page, puts it beside the window and
 * slides both. `settle` ends a slide at once and leaves only the current page visible. `Build`
 * must be called when the number of entries changes, because its page count limits the turns.
 */
#include "game/display/Slot/SlidingPages.h"

#include <cmath>

#include "game/Config.h"
#include "game/common/SoundControl.h"
#include "platform/Leaves.h"
#include "platform/Stage.h"

SlidingPages::SlidingPages(Clip& list, Fill fill)
    : views_{&static_cast<Clip&>(list.part("instPaze_0")), &static_cast<Clip&>(list.part("instPaze_1"))},
      btn_arrow_prev(list.part("btn_arrow_prev")), btn_arrow_next(list.part("btn_arrow_next")),
      text_page(list.part("text_page")), fill_(std::move(fill)), home_(views_[0]->x)
{
    while (views_[0]->findPart("instSlot_" + std::to_string(page_size_))) ++page_size_;

    const auto ground = std::make_shared<Area>(0, 0); // receives swipes that begin between the cells
    ground->resize(list.bounds());
    // Index 0 puts the area below the cells, so it doesn't cover them.
    list.addAt(ground, 0);
    swipes_.Create({}, [this](int to_next) {
        // Measures the horizontal way from the point of the tap to the pointer. With the default
        // `shortest_swipe` of 0, every swipe is long enough.
        const bool is_long = std::abs(Stage::pointer().x - Stage::tapped().x) >= shortest_swipe;
        const bool has_turned = is_long && turn(to_next ? 1 : -1);
        if (swiped) swiped(has_turned);
    });
    swipes_.follow(list);
    // A tap ends the slide. Cells react to the click, which follows the release, so a tooltip points at the final
    // place.
    for (Clip* view : views_) view->on(On::Release, [this] { settle(); });

    const auto arrow = [this](Button& button, int way) {
        button.onClick([this, way] {
            if (always_clicks || !slide_.running()) SoundControl::play("btn_click1");
            turn(way);
        });
    };
    arrow(btn_arrow_prev, -1);
    arrow(btn_arrow_next, 1);
    settle();
}

void SlidingPages::Build(std::size_t entries)
{
    // Rounds up: with 12 cells, 25 entries make 3 pages. An empty list still has one page, so
    // `page_` stays valid.
    pages_ = std::max(1, int((entries + page_size_ - 1) / page_size_));
    if (page_ >= pages_) {
        page_ = pages_ - 1;
        settle();
    }
    // If the page still exists, a running slide goes on and only the contents change.
    fillPage();
}

void SlidingPages::CleanPage()
{
    // The cells keep their old contents until the next `Build` fills them.
    page_ = 0;
    settle();
}

void SlidingPages::ShowPageOf(std::size_t entry)
{
    // With 12 cells, entry 25 is on page index 2. Call `Build` first, since only it keeps the page
    // within the list.
    page_ = int(entry / page_size_);
    settle();
    fillPage();
}

bool SlidingPages::turn(int way)
{
    if (slide_.running() || page_ + way < 0 || page_ + way >= pages_) return false;
    // This swaps `current()` and `other()`, so from here on `current()` is the page that slides
    // in.
    page_ += way;
    fillPage();
    // The sign gives the side. With a width of 440 and `home_` at 0, the next page goes from 440
    // to 0 while the old one goes from 0 to -440.
    const double width = way * current().width();
    current().x = home_ + width;
    current().visible = true;
    slide_ = animate(
        current(), {.x = home_}, Config::SLIDE_TIME, Ease::Quartic, [this] { settle(); },
        [this, width] { other().x = current().x - width; });
    return true;
}

void SlidingPages::fillPage()
{
    // Cells are numbered through both clips: with 12 cells, page index 3 fills cells 12 to 23 with
    // entries 36 to 47.
    const std::size_t first_cell = std::size_t(page_ % 2) * page_size_;
    for (std::size_t i = 0; i < page_size_; ++i) fill_(first_cell + i, first() + i);
    current().children_take_pointer = true;
    other().children_take_pointer = false; // while the old page slides out, its cells can't be tapped
    btn_arrow_prev.visible = page_ > 0;
    btn_arrow_next.visible = page_ < pages_ - 1;
    text_page.setText(std::to_string(page_ + 1) + "/" + std::to_string(pages_));
}

void SlidingPages::settle()
{
    // The slide has to stop before the positions are set, or it could move the clips again.
    slide_.stop();
    current().x = home_;
    current().visible = true;
    other().visible = false;
}
