#pragma once

#include <string>

#include "platform/Leaves.h"

/// The boss of the current raid.
struct Boss {
    std::string name;   ///< empty if the client doesn't know the boss
    std::string figure, ///< name of the boss's picture
        lair;           ///< name of the background picture

    static Boss now();

    void show(Bitmap& lair_place, Bitmap& place) const;
};
