#pragma once

#include "game/data/Gains.h"
#include "game/display/Effect/Effect.h"

/// Celebrates a new level of the player. A tap ends the animation. From level 7 on, a hero then explains what is new.
class PlayerLevelUpEffect : public Effect {
public:
    using Effect::Effect;

    static void load(const Gains& gains); ///< shows the effect if the player has reached a new level

    void onCreated() override;
    void onActivated(int level);
    void close() override;

private:
    void reportToPlatforms() const;

    TextField& text_level = part("plate.text_level");
    int level_ = 0;
};
