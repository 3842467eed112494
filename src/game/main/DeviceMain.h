#pragma once

#include "game/main/ClientProperty.h"

/// Starts the client on a device. Derived classes add what phones need, and what the edition for a store needs.
class DeviceMain {
public:
    DeviceMain();
    virtual ~DeviceMain() = default;

    virtual void start() {} ///< called when the app starts
    virtual void end() {}   ///< called when the app exits

protected:
    ClientProperty property;
};
