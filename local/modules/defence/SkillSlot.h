#pragma once

#include "platform/Clip.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"
#include "rules/Battle.h"

/// A button for a hero's skill, with its cost and the seconds until it can be used again.
class SkillSlot : public Clip {
public:
    using Clip::Clip;

    void show(const defence::Tower& tower);
    void frame(const defence::Battle& battle, int tower, bool chosen);

private:
    Bitmap &img = part("img"), &face = part("face");
    TextField &text_cost = part("text_cost"), &text_rest = part("text_rest");
    Panel &lacks = part("lacks"), &chosen_frame = part("chosen"), &ready = part("ready");
};
