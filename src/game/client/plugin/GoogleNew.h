#pragma once

/// Connects `InterDevice` to the device's app store, where players pay with real money. `InterDevice` has separate
/// calls for each kind of store, but a device has only one store, which receives all these calls. The client doesn't
/// check purchases: the game server decides whether to credit them.
struct GoogleNew {
    static void init();
};
