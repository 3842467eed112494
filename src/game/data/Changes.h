#pragma once

#include "lib/Updater.h"

/// Tells open screens to update themselves, see `View::onChanged()`. `Comm` and `CQComm` call `mark()` for each answer.
/// Other code calls `mark()` only if it changes data without an answer.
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
