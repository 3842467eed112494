#pragma once

#include "lib/Updater.h"

/// What the stores hold is no longer what the screens show: see View::onChanged. The network says so with each answer,
/// whoever reads it; others do only where something changes without one.
class Changes {
public:
    static void mark()
    {
        ++count;
        marked.update();
    }

    static inline int count = 0; ///< a screen knows by it what it has seen
    static inline Updater marked;
};
