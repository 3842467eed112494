#pragma once

#include <string>

#include "platform/Leaves.h"

/// The boss of the current raid.
struct Boss {
    std::string name;         ///< empty if the client doesn't know the boss
    std::string figure, lair; ///< names of two pictures: the boss, and the place behind it

    static Boss now();

    void show(Bitmap& lair_place, Bitmap& place) const;
};
