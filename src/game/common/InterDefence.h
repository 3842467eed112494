#pragma once

#include "lib/Updater.h"

struct InterDefence {
    static inline Updater inter_pausePopup; ///< pauses the defence engine, which shows a button to resume
};
