#pragma once

#include "lib/Updater.h"

struct InterDefence {
    static inline Updater inter_pausePopup; ///< the defence engine pauses and says so
};
