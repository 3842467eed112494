#pragma once

#include "lib/Updater.h"

/// Tells open screens to update themselves, see `View::onChanged()`. The client calls `mark()` for each answer of the
/// game and the conquest server. Other code calls `mark()` after other changes, such as that of a saved setting.
class Changes {
public:
    static void mark()
    {
        ++count;
        marked.update();
    }

    static inline int count = 0; ///< number of changes; each view compares it with the count at its last update
    static inline Updater marked;
};
