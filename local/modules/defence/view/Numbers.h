#pragma once

#include "game/display/Battle/RisingNumbers.h"
#include "rules/Battle.h"

namespace defence {

/// The heaviest blows as numbers that rise above whom they struck.
class Numbers : public RisingNumbers {
public:
    void frame(const Battle& battle);
};

} // namespace defence
