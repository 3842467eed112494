#pragma once

#include "platform/Leaves.h"
#include "rules/Field.h"

namespace defence {

/// The background of a battle: the picture of the section. Until the picture is loaded, draws the roads and the places
/// of the towers.
class Ground {
public:
    explicit Ground(Container& where);

    void show(const Element& map);

private:
    Panel& roads_;
    Bitmap& picture_;
};

} // namespace defence
