#pragma once

#include "game/data/constant/ConstDefence3.h"

/// The tower table for the town. It is always the built-in table, because it matches the town's art. The defence engine
/// may use another table, sent by the server.
struct ConstDefence2 {
    static StoredElement TOWER_MODEL_XML() { return ConstDefence3::builtIn("town-tower"); }
};
