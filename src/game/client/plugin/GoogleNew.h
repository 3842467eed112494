#pragma once

/// Connects the store to the device bridge: passes on what the game asks, and what the store answers, unchecked.
/// Crediting a purchase is the game server's decision.
struct GoogleNew {
    static void init();
};
