#pragma once

#include <functional>
#include <memory>

/// The one thread's time: everything that happens later hangs on it. The running client moves it with the wall clock,
/// a test steps it. A repeated call whose time passed several times during a stall is made once.
class Clock {
public:
    using Call = std::function<void()>;

    /// Keeps a call pending; cancels it when destroyed or reset. It has one owner: a copy would go on after that.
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

    /// Milliseconds since the program started, as moved by `turn` and `step`. The date doesn't matter to it.
    static double now();

    [[nodiscard]] static Timer every(double milliseconds, Call call);
    [[nodiscard]] static Timer after(double milliseconds, Call call);

    /// Makes the call in a later turn of the loop, whatever becomes of the caller.
    static void later(Call call, double milliseconds = 0);

    /// Moves the time to `now` and makes the calls that are due, in the order of their times.
    static void turn(double now);

    /// Goes through the next milliseconds call by call, as an unhurried run would.
    static void step(double milliseconds);

    /// When the next call is due; infinity when nothing is pending.
    static double nextDue();

    /// Forgets every pending call: for tests, which each start afresh.
    static void reset();
};
