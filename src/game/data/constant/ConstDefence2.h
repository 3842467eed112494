#pragma once

#include "game/data/constant/ConstDefence3.h"

/// The table that says where the town draws each kind of tower. Battles, and the town in the edition for Ostrel, use
/// `ConstDefence3::TOWER_MODEL_XML`.
struct ConstDefence2 {
    static StoredElement TOWER_MODEL_XML() { return ConstDefence3::builtIn("town-tower"); }
};
