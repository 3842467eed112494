#pragma once

/// Connects the app's store to `InterDevice`, which has separate calls for several stores. All these calls reach the
/// app's store. The client doesn't check purchases: the game server decides whether to credit them.
struct GoogleNew {
    static void init();
};
