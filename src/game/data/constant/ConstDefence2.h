#pragma once

#include "game/data/constant/ConstDefence3.h"

/// The built-in tower table, which matches the art of the town. The defence engine's table may come from the server.
struct ConstDefence2 {
    static StoredElement TOWER_MODEL_XML() { return ConstDefence3::builtIn("town-tower"); }
};
