#pragma once

#include "game/data/Gains.h"
#include "game/display/Effect/Effect.h"

/// A new level of the player. A tap ends it early; from level 7 on a hero explains what it brings.
class PlayerLevelUpEffect : public Effect {
public:
    using Effect::Effect;

    static void load(const Gains& gains); ///< if they hold a new level

    void onCreated() override;
    void onActivated(int level);
    void close() override;

private:
    void tellPlatforms() const;

    TextField& text_level = part("plate.text_level");
    int level_ = 0;
};
