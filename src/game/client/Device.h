#pragma once

/// Wires the device's commands.
class Device {
public:
    static void init();
};
