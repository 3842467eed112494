#pragma once

/// Connects the device's app store, where players pay with real money, to `InterDevice`. That interface has separate
/// calls for several stores. On a device, all of them reach its one app store. The client doesn't check purchases: the
/// game server decides whether to credit them.
struct GoogleNew {
    static void init();
};
