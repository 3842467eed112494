#pragma once

/// Connects the store to the device bridge, under all names that the game uses for stores. Purchases are passed on
/// unchecked: the game server decides whether to credit them.
struct GoogleNew {
    static void init();
};
