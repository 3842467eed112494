#pragma once

#include "lib/Updater.h"

/// A countdown in whole seconds on the shared tick. It is itself the list of those who watch it every second;
/// `complete` is told once, when it reaches 0. It ends with the record that owns it.
class RemainTimer : public Updater {
public:
    ~RemainTimer() { tickOff(); }

    int count = 0; ///< seconds left
    bool is_tick = false;
    Updater complete;

    void setCount(int seconds); ///< 0 or less stops it silently
    void tickOn();
    void tickOff();

private:
    void tick();
};
