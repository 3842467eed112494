#include "platform/Clock.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <map>

namespace {

struct Pending {
    std::weak_ptr<bool> wanted;
    std::shared_ptr<bool> kept; ///< keeps `wanted` from expiring, for calls that can't be cancelled
    double period = 0;          ///< milliseconds between repeated calls; 0 if the call is made once
    Clock::Call call;
};

double current = 0;
std::multimap<double, Pending> pending; ///< the pending calls, by the time when they are due

std::shared_ptr<bool> schedule(double due, double period, Clock::Call call)
{
    auto wanted = std::make_shared<bool>(true);
    pending.emplace(due, Pending{wanted, nullptr, period, std::move(call)});
    return wanted;
}

void dropCancelled()
{
    while (!pending.empty() && pending.begin()->second.wanted.expired()) pending.erase(pending.begin());
}

} // namespace

double Clock::now()
{
    return current;
}

Clock::Timer Clock::every(double milliseconds, Call call)
{
    return Timer(schedule(current + milliseconds, std::max(milliseconds, 1e-3), std::move(call)));
}

Clock::Timer Clock::after(double milliseconds, Call call)
{
    return Timer(schedule(current + milliseconds, 0, std::move(call)));
}

void Clock::later(Call call, double milliseconds)
{
    auto wanted = std::make_shared<bool>(true);
    pending.emplace(current + milliseconds, Pending{wanted, wanted, 0, std::move(call)});
}

void Clock::turn(double now)
{
    current = std::max(current, now);
    // Calls that are added during this turn are made in a later turn. Otherwise, calls that always add another call
    // could block the main loop.
    std::multimap<double, Pending> due;
    for (auto end = pending.upper_bound(current); pending.begin() != end;)
        due.insert(due.end(), pending.extract(pending.begin()));
    for (auto& [time, entry] : due) {
        const auto wanted = entry.wanted.lock();
        if (!wanted) continue;
        if (entry.period > 0) {
            // Keep the rhythm, but skip the calls that were missed during a stall.
            double next = time + entry.period;
            if (next <= current) next += entry.period * std::floor((current - next) / entry.period + 1);
            pending.emplace(next, entry);
        } else {
            *wanted = false;
        }
        entry.call();
    }
}

void Clock::step(double milliseconds)
{
    const double end = current + milliseconds;
    for (double due; (due = nextDue()) <= end;) turn(due);
    turn(end);
}

double Clock::nextDue()
{
    dropCancelled();
    return pending.empty() ? std::numeric_limits<double>::infinity() : pending.begin()->first;
}

void Clock::reset()
{
    for (const auto& [due, entry] : pending)
        if (const auto wanted = entry.wanted.lock()) *wanted = false;
    pending.clear();
    current = 0;
}
