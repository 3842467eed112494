#pragma once

#include "game/data/constant/ConstDefence3.h"

/// The built-in table of towers, which matches the pictures in the town. For battles, the server may send another
/// table.
struct ConstDefence2 {
    static StoredElement TOWER_MODEL_XML() { return ConstDefence3::builtIn("town-tower"); }
};
