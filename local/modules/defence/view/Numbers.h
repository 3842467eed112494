#pragma once

#include "game/display/Battle/RisingNumbers.h"
#include "rules/Battle.h"

namespace defence {

/// Shows heavy damage as numbers that rise above the enemy.
class Numbers : public RisingNumbers {
public:
    void frame(const Battle& battle);
};

} // namespace defence
