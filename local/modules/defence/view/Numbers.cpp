#include "Numbers.h"

#include <algorithm>
#include <cmath>

#include "platform/Theme.h"

namespace defence {

namespace {

constexpr int lasts = 20;
constexpr std::size_t most = 10; ///< at a time: more can't be read
constexpr double heavy = 0.2;    ///< of all that the enemy has
constexpr double wide = 120, high = 34;

} // namespace

void Numbers::clear()
{
    removeAll();
    risen_.clear();
}

void Numbers::frame(const Battle& battle)
{
    for (Risen& number : risen_) {
        ++number.age;
        number.text->y -= 2.4 * (1 - double(number.age) / lasts);
        number.text->alpha = std::min(1.0, 2 - 2.0 * number.age / lasts);
        if (number.age > lasts) remove(*number.text);
    }
    std::erase_if(risen_, [](const Risen& number) { return number.age > lasts; });
    for (const Enemy& enemy : battle.enemies().all()) {
        const bool now = enemy.walks() || enemy.ended == battle.frames();
        if (now && risen_.size() < most && enemy.hurt >= heavy * enemy.full_hp && hasRoom(enemy)) add(enemy);
    }
}

/// Numbers on top of each other can't be read.
bool Numbers::hasRoom(const Enemy& enemy) const
{
    return std::none_of(risen_.begin(), risen_.end(), [&](const Risen& number) {
        return std::abs(number.text->x + wide / 2 - enemy.at.x) < wide / 2 &&
               std::abs(number.text->y + 2 * high - enemy.middle().y) < high;
    });
}

void Numbers::add(const Enemy& enemy)
{
    TextField& text = make<TextField>(wide, high, *Theme::text("blow"));
    text.setText(std::to_string(std::lround(enemy.hurt)));
    text.x = enemy.at.x - wide / 2;
    text.y = enemy.middle().y - 2 * high;
    risen_.push_back({&text, 0});
}

} // namespace defence
