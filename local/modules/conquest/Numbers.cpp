/*
 * Draws numbers centred on a point of the land and lets some of them float up and fade. A rising
 * number starts at age 0, is aged and finally dropped by the frame step, and is drawn through the
 * same routine as a standing number. Text fields are built on first use and kept until everything
 * is cleared.
 */
#include "Numbers.h"

#include <algorithm>

#include "platform/Theme.h"

namespace cq {

namespace {

constexpr int lasts = 30; ///< a number floats upwards for 30 frames, and then disappears

} // namespace

void Numbers::write(const Brush& brush, const std::string& number, const std::string& look, Point at,
                    double alpha) const
{
    constexpr Point size{80, 34};
    std::shared_ptr<TextField>& text = texts_[look + number];
    if (!text) {
        text = std::make_shared<TextField>(size.x, size.y, *Theme::text(look));
        text->setText(number);
    }
    text->draw(brush.canvas, brush.to_stage.of({1, 0, 0, 1, at.x - size.x / 2, at.y - size.y / 2 - 1}),
               brush.alpha * alpha);
}

void Numbers::rise(std::string number, const char* look, Point from)
{
    rising_.push_back({std::move(number), look, from});
}

void Numbers::frame()
{
    for (Rising& one : rising_) ++one.age;
    std::erase_if(rising_, [](const Rising& one) { return one.age > lasts; });
}

void Numbers::draw(const Brush& brush) const
{
    constexpr double high = 36, fades = 2.5;
    for (const Rising& one : rising_) {
        // `left` falls from 1 to 0, so the climb slows down. At age 15 it is 0.5: the number is 27
        // of 36 pixels up and still opaque. Fading begins after age 18, when `left` drops below
        // 0.4.
        const double left = 1 - double(one.age) / lasts;
        write(brush, one.number, one.look, {one.from.x, one.from.y - high * (1 - left * left)},
              std::min(1.0, fades * left));
    }
}

void Numbers::clear()
{
    rising_.clear();
    texts_.clear();
}

} // namespace cq
