/*
 * Derives sounds from the state of the battle in each frame: a tower that has just attacked, or
 * fewer lives than before.
 */
#include "Voices.h"

#include "game/common/SoundControl.h"

namespace defence {

void Voices::frame(const Battle& battle)
{
    constexpr int between_shots = 12, between_alarms = 36;
    for (const Tower& tower : battle.towers())
        if (tower.attacked == 0)
            say("tower" + std::to_string(tower.kind->key / 100) + (tower.kind->key / 10 % 10 == 1 ? "A" : "B"),
                battle.frames(), between_shots);
    if (battle.lives() < lives_) say("fail", battle.frames(), between_alarms);
    lives_ = battle.lives();
}

void Voices::say(const std::string& sound, int frame, int rests)
{
    const auto heard = last_.find(sound);
    // A suppressed sound doesn't restart the wait: if heard at frame 100, it can sound again at
    // 112, however often it was requested between.
    if (heard != last_.end() && frame - heard->second < rests) return;
    last_[sound] = frame;
    SoundControl::play(sound);
}

} // namespace defence
