#pragma once

#include "game/data/Battle.h"
#include "platform/Button.h"
#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

/// The button that starts a battle of the arena, the dungeon or the raid, with its cost.
class CBTGoBattlePVP : public Clip {
public:
    using Clip::Clip;

    void Build(Battle::Kind kind);

    Button& btn = part("btn");

private:
    Panel& instPoints = part("instPoints");
    Bitmap& instPotion = part("instPotion");
    DisplayObject& instCash = part("instCash");
    TextField& text_cost = part("text_cost");
};
