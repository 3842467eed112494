#pragma once

#include "lib/Updater.h"

/// The one-second tick that all countdowns share. The tick starts with the first registration and never stops.
class TickGenerator {
public:
    static void register_(Callback<> call);
    static void unregister(const Callback<>& call);

    /// Seconds since the previous tick: more than 1 if the computer was asleep.
    static inline int seconds = 1;

    static void reset(); ///< stops the tick and removes all callbacks; for tests
};
