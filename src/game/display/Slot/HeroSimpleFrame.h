#pragma once

#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

/// A hero who is featured in the temple: a portrait and a name.
class HeroSimpleFrame : public Clip {
public:
    using Clip::Clip;

    void Clear() { Build(0); }
    void Build(int hero_id); ///< shows an empty frame for an unknown hero

private:
    Bitmap& insPos = part("insPos");
    TextField& text_name = part("text_name");
};
