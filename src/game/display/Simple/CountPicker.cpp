/*
 * Every button goes through `choose()`, which limits the number, writes it into the field and
 * reports it. Typing only reports a change; `count()` limits what it reads, and the field itself
 * is corrected when it loses focus.
 */
#include "game/display/Simple/CountPicker.h"

#include <algorithm>
#include <cstdlib>

#include "game/display/makeRoomFor.h"
#include "game/display/onTap.h"
#include "lib/StringUtil.h"

const Announce<CountPicker> announced;

CountPicker::CountPicker(const ArtNode& art) : Clip(art)
{
    onTap(part("btn_zero"), "btn_click2", [this] { choose(1); });
    onTap(part("btn_minus"), "btn_click2", [this] { choose(count() - 1); });
    onTap(part("btn_plus"), "btn_click1", [this] { choose(count() + 1); });
    onTap(btn_max, "btn_click1", [this] { choose(most_); });
    // While the field is empty, `count()` returns `count_`, so leaving without typing restores the
    // last choice.
    text_product_count.on(On::FocusIn, [this] { text_product_count.setText(""); });
    text_product_count.on(On::Edited, [this] { changed(); });
    text_product_count.on(On::FocusOut, [this] { choose(count()); });
    makeRoomFor(text_product_count);
}

void CountPicker::start(int most, int count)
{
    most_ = most;
    btn_max.setLabel(StringUtil::commaInt(most));
    text_product_count.max_chars = int(std::to_string(most).size());
    choose(count);
}

int CountPicker::count() const
{
    const std::string shown = text_product_count.text();
    // `most_` must be at least 1 for `std::clamp`. Typing 0 counts as 1.
    return shown.empty() ? count_ : std::clamp(std::atoi(shown.c_str()), 1, most_);
}

void CountPicker::choose(int count)
{
    count_ = std::clamp(count, 1, most_);
    text_product_count.setText(std::to_string(count_));
    changed();
}
