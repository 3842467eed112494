#pragma once

#include "lib/Updater.h"

/// Tells open screens to update themselves, see `View::onChanged()`. `Comm` and `CQComm` mark a change for each answer;
/// other code has to do so only if data changes without one.
class Changes {
public:
    static void mark()
    {
        ++count;
        marked.update();
    }

    static inline int count = 0; ///< compared by each view with the count that it has shown
    static inline Updater marked;
};
