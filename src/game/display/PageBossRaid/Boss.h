#pragma once

#include <string>

#include "platform/Leaves.h"

/// Who the raid is about.
struct Boss {
    std::string name; ///< empty when nobody knows him
    std::string figure, lair;

    static Boss now();

    void show(Bitmap& lair_place, Bitmap& place) const;
};
