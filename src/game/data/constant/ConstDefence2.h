#pragma once

#include "game/data/constant/ConstDefence3.h"

/// The tower table that the town's art is placed by, whatever the server sends to the defence engine.
struct ConstDefence2 {
    static StoredElement TOWER_MODEL_XML() { return ConstDefence3::builtIn("town-tower"); }
};
