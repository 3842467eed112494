#pragma once

/// Connects the app's store to the device bridge. The bridge has separate calls for several stores; all of them are
/// connected to the app's store. Purchases are passed on unchecked: the game server decides whether to credit them.
struct GoogleNew {
    static void init();
};
