#pragma once

/// Connects the app's events, such as the back key, to the device bridge.
class Device {
public:
    static void init();
};
