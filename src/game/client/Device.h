#pragma once

/// Passes the app's events, such as the back key, on to the game through `InterDevice`.
class Device {
public:
    static void init();
};
