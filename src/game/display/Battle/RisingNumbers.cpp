/*
 * Runs the short life of hit numbers: `rise` adds a text field, `frame` moves, fades and removes
 * it. The container shows the fields while `risen_` holds plain pointers to them with their ages,
 * so both must change together.
 */
#include "game/display/Battle/RisingNumbers.h"

#include <algorithm>
#include <cmath>

#include "lib/StringUtil.h"
#include "platform/Theme.h"

namespace {

constexpr int lasts = 20;        ///< frames until a number disappears
constexpr std::size_t most = 10; ///< numbers visible at the same time; more would be unreadable
constexpr double wide = 120, high = 34;

} // namespace

void RisingNumbers::clear()
{
    removeAll();
    risen_.clear();
}

void RisingNumbers::frame()
{
    for (Risen& number : risen_) {
        ++number.age;
        // The climb slows evenly, from 2.28 in the first frame to 0 at age 20.
        number.text->y -= 2.4 * (1 - double(number.age) / lasts);
        // Fully opaque up to age 10, then 0.5 at age 15 and 0 at age 20.
        number.text->alpha = std::min(1.0, 2 - 2.0 * number.age / lasts);
        if (number.age > lasts) remove(*number.text);
    }
    // Erased after the loop, because erasing inside it would invalidate the iteration.
    std::erase_if(risen_, [](const Risen& number) { return number.age > lasts; });
}

bool RisingNumbers::hasRoom(Point from) const
{
    return risen_.size() < most && std::none_of(risen_.begin(), risen_.end(), [&](const Risen& number) {
               return std::abs(number.text->x + wide / 2 - from.x) < wide / 2 &&
                      std::abs(number.text->y + high - from.y) < high;
           });
}

void RisingNumbers::rise(double number, Point from, const std::string& look)
{
    if (!hasRoom(from)) return;
    TextField& text = make<TextField>(wide, high, *Theme::text(look));
    text.setText(StringUtil::commaInt(std::lround(number)));
    text.x = from.x - wide / 2;
    text.y = from.y - high;
    risen_.push_back({&text, 0});
}
