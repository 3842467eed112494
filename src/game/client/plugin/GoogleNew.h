#pragma once

/// Connects the store to the device bridge, by whichever names the game calls it: passes on what the game asks, and
/// what the store answers, unchecked.
/// Crediting a purchase is the game server's decision.
struct GoogleNew {
    static void init();
};
