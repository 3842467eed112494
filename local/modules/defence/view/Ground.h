#pragma once

#include "platform/Leaves.h"
#include "rules/Field.h"

namespace defence {

/// The land of a battle: the section's own picture, and until it is here the roads and places alone.
class Ground {
public:
    explicit Ground(Container& where);

    void show(const Element& map);

private:
    Panel& roads_;
    Bitmap& picture_;
};

} // namespace defence
