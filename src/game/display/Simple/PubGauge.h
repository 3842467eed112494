#pragma once

#include "platform/Classes.h"
#include "platform/TextField.h"

/// Shows how many summons the player has made in the temple, and how many are needed for a guaranteed rare hero.
class PubGauge : public Clip {
public:
    using Clip::Clip;

    void Build(int count, int full, int background); ///< `background`: the animation frame of `bg`

private:
    static constexpr double maxWidth = 185.1;

    Clip& bg = part("bg");
    DisplayObject& insMask = part("insMask");
    TextField& text_count = part("text_count");
};
