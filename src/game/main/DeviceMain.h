#pragma once

#include "game/main/ClientProperty.h"

/// Starts the client on a device. Each edition specialises it: what every device has, what a phone has, what a store
/// has.
class DeviceMain {
public:
    DeviceMain();
    virtual ~DeviceMain() = default;

    virtual void start() {} ///< makes the game's root
    virtual void end() {}   ///< the app is exiting

protected:
    ClientProperty property;
};
