#include "lib/TickGenerator.h"

#include <algorithm>
#include <optional>

#include "platform/Clock.h"

namespace {

constexpr double period = 1000, rounding = 1e-3;

struct Tick {
    std::vector<Callback<>> calls;
    double last = Clock::now();
    Clock::Timer timer = Clock::every(period, [this] {
        TickGenerator::seconds = std::max(1, int((Clock::now() - last) / period + rounding));
        last += TickGenerator::seconds * period;
        if (TickGenerator::seconds == 1)
            callInTurn();
        else
            callAll();
    });

    /// Calls the countdowns in order. If a countdown ends and removes itself, the countdown after it misses this tick,
    /// as in an `Updater`.
    void callInTurn() const
    {
        for (std::size_t i = 0; i < calls.size(); ++i) {
            const Callback<> call = calls[i]; // a copy, because the list may change
            call();
        }
    }

    /// Calls all countdowns that are still registered. Used for a late tick, for example after the computer was asleep.
    /// Such a tick stands for several seconds, so no countdown may miss it.
    void callAll() const
    {
        for (const Callback<>& call : std::vector(calls))
            if (std::ranges::find(calls, call) != calls.end()) call();
    }
};

/// Returns the tick that calls all countdowns. It is never destroyed, because countdowns in static variables unregister
/// only after `main` has ended.
std::optional<Tick>& tick()
{
    static auto& the = *new std::optional<Tick>;
    return the;
}

} // namespace

void TickGenerator::register_(Callback<> call)
{
    if (!tick()) tick().emplace();
    tick()->calls.push_back(std::move(call));
}

void TickGenerator::unregister(const Callback<>& call)
{
    if (tick()) eraseFirst(tick()->calls, call);
}

void TickGenerator::reset()
{
    tick().reset();
}
