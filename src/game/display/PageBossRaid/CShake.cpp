/*
 * Moves an object's `nudge` to alternate sides along an axis chosen at random, by 10, -9.5, 9 and
 * so on down to 0.
 */
#include "game/display/PageBossRaid/CShake.h"
#include "lib/NumUtil.h"

#include <cmath>

void CShake::StartShake()
{
    constexpr double widest = 10;

    is_upright_ = NumUtil::randomInt(0, 1) == 1;
    swing_ = widest;
}

void CShake::UpdateShake()
{
    constexpr double less = 0.5;

    // Comes before the swing shrinks, so the object is back in place only one call after `swing_`
    // has become 0.
    object_.nudge = is_upright_ ? Point{0, swing_} : Point{swing_, 0};
    if (isShake()) swing_ = std::abs(swing_) <= less ? 0 : std::copysign(std::abs(swing_) - less, -swing_);
}
