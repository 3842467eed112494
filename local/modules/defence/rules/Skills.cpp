/*
 * Keeps the effects of cast skills as strikes that age by one each frame, hit all enemies in range
 * at their hit frames, and disappear when their time is over.
 */
#include "Skills.h"

#include <algorithm>

namespace defence {

void Skills::cast(const SkillKind& skill, Point at, double atk)
{
    // The age starts at 1 - `start_frame` and grows before the hits are checked, so an effect with
    // `start_frame` 3 reaches age 1 in the third frame.
    for (const Effect& effect : skill.effects)
        all_.push_back(
            {&effect, {at.x + effect.offset.x, at.y + effect.offset.y}, atk, 1 - effect.start_frame, begun_++});
}

int Skills::frame(Enemies& enemies)
{
    /// Ailments from skills last twice as long as those from bullets.
    constexpr double lasts = 2;
    int done = 0;
    for (Strike& strike : all_) {
        const Effect& effect = *strike.effect;
        ++strike.age;
        if (std::find(effect.hits.begin(), effect.hits.end(), strike.age) == effect.hits.end()) continue;
        const Hit hit{strike.atk * effect.atk, powerOf(effect.ailment), effect.ailment, false, true, lasts};
        enemies.within(strike.at, effect.range, [&](int enemy) {
            ++done;
            enemies.strike(enemy, hit);
        });
    }
    std::erase_if(all_, [](const Strike& strike) { return strike.age > strike.effect->lasts(); });
    return done;
}

} // namespace defence
