#include "Numbers.h"

namespace defence {

void Numbers::frame(const Battle& battle)
{
    /// `heavy`: smallest damage that is shown, as a share of the enemy's full hit points.
    constexpr double heavy = 0.2, above = 34;
    RisingNumbers::frame();
    for (const Enemy& enemy : battle.enemies().all()) {
        const bool now = enemy.walks() || enemy.ended == battle.frames();
        if (now && enemy.hurt >= heavy * enemy.full_hp) rise(enemy.hurt, {enemy.at.x, enemy.middle().y - above});
    }
}

} // namespace defence
