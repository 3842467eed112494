#include "lib/TickGenerator.h"

#include <algorithm>
#include <optional>

#include "platform/Clock.h"

namespace {

constexpr double period = 1000, rounding = 1e-3;

struct Tick {
    Updater calls;
    double last = Clock::now();
    Clock::Timer timer = Clock::every(period, [this] {
        TickGenerator::seconds = std::max(1, int((Clock::now() - last) / period + rounding));
        last += TickGenerator::seconds * period;
        calls.update();
    });
};

/// Never destroyed, because static records unregister after `main` has ended.
std::optional<Tick>& tick()
{
    static auto& the = *new std::optional<Tick>;
    return the;
}

} // namespace

void TickGenerator::register_(Callback<> call)
{
    if (!tick()) tick().emplace();
    tick()->calls.register_(std::move(call));
}

void TickGenerator::unregister(const Callback<>& call)
{
    if (tick()) tick()->calls.unregister(call);
}

void TickGenerator::reset()
{
    tick().reset();
}
