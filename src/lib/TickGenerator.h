#pragma once

#include "lib/Updater.h"

/// The one-second tick that all countdowns share. It starts with the first registration and never stops.
class TickGenerator {
public:
    static void register_(Callback<> call);
    static void unregister(const Callback<>& call);

    /// How many seconds this tick stands for: several after the machine has slept.
    static inline int seconds = 1;

    static void reset(); ///< for tests, which each start afresh
};
