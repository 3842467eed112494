#pragma once

#include "lib/Updater.h"
#include "lib/Xml.h"

struct InterDefence {
    static inline Updater inter_pausePopup; ///< pauses the defence engine, which shows a button to resume

    /// Returns whether a battle has enemies and towers. Logs the enemies and heroes that can't be used. The module
    /// "Defence3" sets this function; null if it doesn't check battles.
    static inline bool (*canBeFought)(const Element& map, const Element& script, const Element& heroes) = nullptr;
};
