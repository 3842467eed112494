#pragma once

#include "platform/Classes.h"
#include "platform/TextField.h"

/// How far the temple's summons have come towards a certain hero.
class PubGauge : public Clip {
public:
    using Clip::Clip;

    void Create() { ignorePointerWithChildren(); }
    void Clear();
    void Destroy() { Clear(); }
    void Build(double count, double full, int background); ///< the frame of the background

private:
    static constexpr double maxWidth = 185.1;

    Clip& bg = part("bg");
    DisplayObject& insMask = part("insMask");
    TextField& text_count = part("text_count");
};
