#pragma once

#include "lib/Updater.h"

/// Each store says here that it holds something new. The screens are told once, when all that an answer has brought is
/// in place: see View::onChanged.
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
