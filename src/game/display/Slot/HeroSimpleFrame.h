#pragma once

#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

/// A hero whom the temple features: a portrait and a name.
class HeroSimpleFrame : public Clip {
public:
    using Clip::Clip;

    void Clear() { Build(0); }
    void Build(int hero_id); ///< of a hero that nobody knows it shows an empty frame

private:
    Bitmap& insPos = part("insPos");
    TextField& text_name = part("text_name");
};
