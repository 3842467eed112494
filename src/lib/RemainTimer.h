#pragma once

#include "lib/Updater.h"

/// A countdown in whole seconds. Callbacks registered with the timer itself are called at every tick. Callbacks
/// registered with `complete` are called once, when the timer reaches 0. Destroying the timer stops it.
class RemainTimer : public Updater {
public:
    ~RemainTimer() { tickOff(); }

    int count = 0; ///< seconds left
    bool is_tick = false;
    Updater complete;

    void setCount(int seconds); ///< starts the countdown; 0 or less stops it without a callback
    void tickOn();
    void tickOff();

private:
    void tick();
};
