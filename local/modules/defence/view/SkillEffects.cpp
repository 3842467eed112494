/*
 * Keeps one clip per strike and sets it to the strike's age, so the battle alone drives the
 * animation. `frame` has to run once per battle frame: a skipped age could lose a sound, a
 * repeated one would play it twice.
 */
#include "SkillEffects.h"

#include "game/common/SoundControl.h"
#include "platform/Classes.h"

namespace defence {

namespace {

std::shared_ptr<Clip> pictureOf(const Skills::Strike& strike)
{
    const std::string name = "game.play3.skill." + std::to_string(strike.effect->image);
    // Without art, an empty clip takes its place, and the strike's sound is still played.
    const auto picture = Classes::hasArt(name) ? Classes::make(name) : std::make_shared<Clip>();
    picture->x = strike.at.x;
    picture->y = strike.at.y;
    return picture;
}

} // namespace

void SkillEffects::frame(const Battle& battle)
{
    std::map<int, Picture> still;
    for (const Skills::Strike& strike : battle.skills().all()) {
        if (strike.age < 1) continue;
        const auto known = playing_.find(strike.number);
        const Picture picture =
            known == playing_.end() ? Picture{strike.effect->layer, pictureOf(strike)} : known->second;
        picture.clip->stopAt(strike.age);
        // A sound_frame of 0 means age 1, because younger strikes are skipped above.
        if (strike.age == std::max(1, strike.effect->sound_frame) && strike.effect->sound > 0)
            SoundControl::play("defence_skill" + std::to_string(strike.effect->sound));
        still.emplace(strike.number, picture);
    }
    // Strikes that have left the battle weren't copied, so their clips are released here.
    playing_ = std::move(still);
}

} // namespace defence
