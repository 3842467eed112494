#pragma once

#include <functional>
#include <memory>

/// The program's clock, and its timers: functions that are called later, once or repeatedly. The main loop sets the
/// time from the system's clock; tests move it in steps. A timer that is overdue several times calls its function once.
class Clock {
public:
    using Call = std::function<void()>;

    /// A handle to a pending call. Destroying the handle cancels the call. It can't be copied, because a copy would
    /// keep the call pending.
    class Timer {
    public:
        Timer() = default;
        Timer(Timer&&) = default;
        Timer& operator=(Timer&&) = default;
        bool pending() const { return wanted_ && *wanted_; }
        void cancel() { wanted_.reset(); }

    private:
        friend class Clock;
        explicit Timer(std::shared_ptr<bool> wanted) : wanted_(std::move(wanted)) {}
        std::shared_ptr<bool> wanted_;
    };

    /// Returns the milliseconds since the program started. The value changes only when `turn()` or `step()` is called.
    static double now();

    [[nodiscard]] static Timer every(double milliseconds, Call call);
    [[nodiscard]] static Timer after(double milliseconds, Call call);

    /// Makes the call after `milliseconds`, at the earliest in the next `turn()`. The call can't be cancelled.
    static void later(Call call, double milliseconds = 0);

    /// Moves the time forward to `now` and makes the calls that are due, in the order of their times.
    static void turn(double now);

    /// Moves the time forward by `milliseconds`, in steps, so that each pending call is made at its exact time. For
    /// tests.
    static void step(double milliseconds);

    /// Returns the time of the next call, or infinity if none is pending.
    static double nextDue();

    /// Cancels all calls and sets the time to 0. For tests.
    static void reset();
};
