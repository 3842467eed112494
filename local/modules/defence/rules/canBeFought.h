#pragma once

#include "Models.h"

namespace defence {

/// Returns whether a battle has enemies and towers. Logs the enemies and heroes that can't be used.
bool canBeFought(const Models& models, const Element& map, const Element& script, const Element& heroes);

} // namespace defence
