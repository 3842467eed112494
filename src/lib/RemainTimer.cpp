/*
 * Counts down by keeping tick() registered with the shared TickGenerator while the timer runs;
 * `is_tick` prevents a second registration.
 */
#include "lib/RemainTimer.h"

#include <algorithm>

#include "lib/TickGenerator.h"

void RemainTimer::setCount(int seconds)
{
    if (seconds <= 0) return tickOff();
    count = seconds;
    tickOn();
}

void RemainTimer::tickOn()
{
    if (is_tick) return;
    TickGenerator::register_({this, &RemainTimer::tick});
    is_tick = true;
}

void RemainTimer::tickOff()
{
    if (!is_tick) return;
    count = 0;
    TickGenerator::unregister({this, &RemainTimer::tick});
    is_tick = false;
}

void RemainTimer::tick()
{
    const auto living = alive();
    count = std::max(0, count - TickGenerator::seconds);
    if (count == 0) {
        // Stopping comes before the callbacks, so that one of them can restart the timer with
        // setCount().
        tickOff();
        complete.update();
        if (living.expired()) return; // the callback has deleted this timer
    }
    update();
}
