#pragma once

/// Connects the app's store to `InterDevice`. `InterDevice` has separate calls for several stores, but all of them
/// reach the app's store. The client doesn't check purchases: the game server decides whether to credit them.
struct GoogleNew {
    static void init();
};
