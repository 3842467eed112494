#include "SkillEffects.h"

#include "game/common/SoundControl.h"
#include "platform/Classes.h"

namespace defence {

namespace {

std::shared_ptr<Clip> pictureOf(const Effect& effect)
{
    const std::string name = "game.play3.skill." + std::to_string(effect.image);
    return Classes::hasArt(name) ? Classes::make(name) : std::make_shared<Clip>();
}

} // namespace

void SkillEffects::clear()
{
    where_->removeAll();
    playing_.clear();
}

void SkillEffects::frame(const Battle& battle)
{
    std::map<int, std::shared_ptr<Clip>> still;
    for (const Skills::Strike& strike : battle.skills().all()) {
        if (strike.effect->layer != layer_ || strike.age < 1) continue;
        auto clip = playing_[strike.number];
        if (!clip) {
            clip = pictureOf(*strike.effect);
            clip->x = strike.at.x;
            clip->y = strike.at.y;
            where_->add(clip);
        }
        clip->stopAt(strike.age);
        if (strike.age == std::max(1, strike.effect->sound_frame) && strike.effect->sound > 0)
            SoundControl::play("defence_skill" + std::to_string(strike.effect->sound));
        still[strike.number] = std::move(clip);
    }
    for (const auto& [number, clip] : playing_)
        if (clip && !still.contains(number)) where_->remove(*clip);
    playing_ = std::move(still);
}

} // namespace defence
